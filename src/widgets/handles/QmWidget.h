#pragma once

#include "widgets/handles/QmWidgetBase.h"

// A widget that is its own handle. The parent, which may be null, becomes its Qt parent.
class QmWidget : public QWidget, public QmWidgetBase
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(QmWidget, QmWidgetBase)

    explicit QmWidget(const QmWidgetBase* parent = nullptr)
        : QWidget(QmWidgetBase::GetWidget(parent)), QmWidgetBase(this)
    {
    }
};

// A widget with a hook for its first set-up. The grid derives from it.
class QmView : public QmWidget
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(QmView, QmWidget)

    using QmWidget::QmWidget;

    // SendInitialUpdate calls this before the view is shown for the first time.
    virtual void OnInitialUpdate() {}
};
