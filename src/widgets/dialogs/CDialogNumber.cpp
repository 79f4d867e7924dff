#include "widgets/dialogs/CDialogNumber.h"

#include "widgets/handles/QmDialog.h"

#include <QInputDialog>

void CDialogNumber::SetRange(int minimum, int maximum)
{
    m_minimum = minimum;
    m_maximum = maximum;
}

QString CDialogNumber::GetText(int index) const
{
    return index < m_texts.GetCount() ? ToQString(m_texts.GetToken(index)) : QString();
}

void CDialogNumber::Prepare(QInputDialog& dialog) const
{
    dialog.setWindowTitle(GetText(0));
    dialog.setLabelText(GetText(1));

    if (wholeNumbers) {
        dialog.setInputMode(QInputDialog::IntInput);
        dialog.setIntRange(m_minimum, m_maximum);
        dialog.setIntValue(static_cast<int>(value));
    } else {
        dialog.setInputMode(QInputDialog::DoubleInput);
        dialog.setDoubleRange(m_minimum, m_maximum);
        dialog.setDoubleDecimals(decimals);
        dialog.setDoubleValue(value);
    }

    // The buttons' texts are set last, because setting them makes Qt lay the dialog out for the current input mode.
    if (!GetText(3).isEmpty())
        dialog.setOkButtonText(GetText(3));
    if (!GetText(4).isEmpty())
        dialog.setCancelButtonText(GetText(4));
}

int CDialogNumber::RunModal()
{
    QInputDialog dialog(QmWidgetBase::GetWidget(m_owner));
    Prepare(dialog);
    if (SuspendWaitCursor(dialog) != QDialog::Accepted)
        return QmDialog::Cancelled;
    value = wholeNumbers ? dialog.intValue() : dialog.doubleValue();
    return QmDialog::Accepted;
}
