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

    // Runs the dialog with any wait cursor suspended. A rejection is returned as Cancelled, any other result unchanged.
    int DoModal();
    void EndDialog(int result) { done(result == Cancelled ? QDialog::Rejected : result); }
};

// Runs any Qt dialog with the wait cursor suspended, and returns the result of its exec().
int SuspendWaitCursor(QDialog& dialog);
