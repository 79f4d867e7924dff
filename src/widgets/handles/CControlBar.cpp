#include "widgets/handles/CControlBar.h"

#include <QKeyEvent>

namespace {

constexpr struct
{
    int flag;
    Qt::DockWidgetArea area;
} DockingAreas[] = {
    {CControlBar::Left, Qt::LeftDockWidgetArea},
    {CControlBar::Top, Qt::TopDockWidgetArea},
    {CControlBar::Right, Qt::RightDockWidgetArea},
    {CControlBar::Bottom, Qt::BottomDockWidgetArea},
};

} // namespace

CControlBar::CControlBar(const QmWidgetBase* parent, const QString& title)
    : QDockWidget(title, QmWidgetBase::GetWidget(parent)), QmWidgetBase(this)
{
}

void CControlBar::EnableDocking(int flags)
{
    Qt::DockWidgetAreas areas = Qt::NoDockWidgetArea;
    for (const auto& entry : DockingAreas)
        areas.setFlag(entry.area, flags & entry.flag);
    setAllowedAreas(areas);
}

int CControlBar::GetDockingAreas() const
{
    int flags = 0;
    for (const auto& entry : DockingAreas)
        flags |= allowedAreas() & entry.area ? entry.flag : 0;
    return flags;
}

void CDockWidget::keyPressEvent(QKeyEvent* event)
{
    if (event->key() == Qt::Key_Escape)
        event->accept();
    else
        QWidget::keyPressEvent(event);
}
