#pragma once

#include "widgets/handles/QmWidgetBase.h"

#include <QDockWidget>

class CControlBar : public QDockWidget, public QmWidgetBase
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CControlBar, QmWidgetBase)

    enum DockingFlag { Left = 0x1000, Top = 0x2000, Right = 0x4000, Bottom = 0x8000 };

    explicit CControlBar(const QmWidgetBase* parent, const QString& title = {});

    // Where the bar may be docked.
    void EnableDocking(int flags);
    int GetDockingAreas() const;
};

// Escape stays in the widget instead of closing what it lies in.
class CDockWidget : public QWidget
{
    Q_OBJECT
public:
    using QWidget::QWidget;

protected:
    void keyPressEvent(QKeyEvent* event) override;
};
