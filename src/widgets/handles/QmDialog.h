#pragma once

#include "widgets/handles/QmWidgetBase.h"

#include <QDialog>

// A modal dialog whose results are 1 for accepted and 2 for cancelled.
class QmDialog : public QDialog, public QmWidgetBase
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(QmDialog, QmWidgetBase)

    enum Result { Accepted = 1, Cancelled = 2 };

    explicit QmDialog(const QmWidgetBase* parent = nullptr);

    // Runs the dialog; a wait cursor rests meanwhile. Other results come as they are.
    int DoModal();
    void EndDialog(int result) { done(result == Cancelled ? QDialog::Rejected : result); }
};

// Runs any dialog with the wait cursor at rest and returns its own result.
int SuspendWaitCursor(QDialog& dialog);
