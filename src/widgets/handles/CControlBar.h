#pragma once

#include "widgets/handles/QmWidgetBase.h"

#include <QDockWidget>

// A dockable bar that is its own handle.
class CControlBar : public QDockWidget, public QmWidgetBase
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CControlBar, QmWidgetBase)

    enum DockingFlag { Left = 0x1000, Top = 0x2000, Right = 0x4000, Bottom = 0x8000 };

    explicit CControlBar(const QmWidgetBase* parent, const QString& title = {});

    // Sets the sides (DockingFlag bits) at which the bar may be docked.
    void EnableDocking(int flags);
    int GetDockingAreas() const;
};

// A widget that swallows Escape, so that the key doesn't close the window around it.
class CDockWidget : public QWidget
{
    Q_OBJECT
public:
    using QWidget::QWidget;

protected:
    void keyPressEvent(QKeyEvent* event) override;
};
