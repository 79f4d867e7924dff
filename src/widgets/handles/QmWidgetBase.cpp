#include "widgets/handles/QmWidgetBase.h"

#include "widgets/handles/QmWidget.h"

void QmWidgetBase::SendInitialUpdate()
{
    if (auto* view = qobject_cast<QmView*>(m_widget))
        view->OnInitialUpdate();
}

void QmWidgetBase::SetWindowPos(const QRect& rect, unsigned flags)
{
    SetGeometry(rect);
    if (flags & ShowWindowFlag)
        m_widget->show();
}

void QmWidgetBase::BringToFront()
{
    m_widget->activateWindow();
    m_widget->raise();
}

void QmWidgetBase::ShowOrHide(bool visible)
{
    m_widget->setVisible(visible);
    if (visible)
        m_widget->raise();
}

QRgb QmWidgetBase::SetBackgroundColor(QRgb color)
{
    QPalette palette = m_widget->palette();
    const QRgb former = palette.color(QPalette::Window).rgb();
    palette.setColor(QPalette::Window, QColor(color));
    m_widget->setPalette(palette);
    return former;
}

void QmWidgetBase::ShowWindow(Show command)
{
    switch (command) {
    case Show::Hide: m_widget->hide(); break;
    case Show::Normal:
        m_widget->setWindowState(Qt::WindowNoState);
        m_widget->show();
        break;
    case Show::ShowMinimized:
    case Show::ForceMinimize: m_widget->showMinimized(); break;
    case Show::ShowMaximized: m_widget->showMaximized(); break;
    case Show::Minimize: m_widget->setWindowState(Qt::WindowMinimized); break;
    case Show::Restore: m_widget->showNormal(); break;
    case Show::NoActivate:
    case Show::Show:
    case Show::MinimizedNoActivate:
    case Show::NotActive:
    case Show::Default: m_widget->show(); break;
    }
}

QmWidgetBase* GetDesktopWidgetBase()
{
    static QmWidgetBase desktop;
    return &desktop;
}
