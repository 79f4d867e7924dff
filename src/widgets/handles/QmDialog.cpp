#include "widgets/handles/QmDialog.h"

#include "base/core/IsGuiThread.h"
#include "widgets/handles/CWaitCursorScope.h"

QmDialog::QmDialog(const QmWidgetBase* parent)
    : QDialog(QmWidgetBase::GetWidget(parent), Qt::WindowTitleHint | Qt::WindowSystemMenuHint), QmWidgetBase(this)
{
    setModal(true);
}

int QmDialog::DoModal()
{
    Q_ASSERT(IsGuiThread());
    const CWaitCursorPause pause;
    OnInitDialog();
    const int result = exec();
    return result == QDialog::Rejected ? Cancelled : result;
}

int SuspendWaitCursor(QDialog& dialog)
{
    const CWaitCursorPause pause;
    return dialog.exec();
}
