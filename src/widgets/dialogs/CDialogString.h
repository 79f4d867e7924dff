#pragma once

#include "base/strings/QCString.h"
#include "widgets/handles/QmDialog.h"

class QLabel;
class QLineEdit;
class QPlainTextEdit;
class QPushButton;
class QVBoxLayout;

// Asks the user for a text. Fill in the public fields, call SetupDialog and then DoModal. When that returns Accepted,
// `value` holds what was typed.
class CDialogString : public QmDialog
{
    Q_OBJECT
public:
    // With a number that is none of these, the dialog shows its label and no edit field.
    enum class Mode : int { Line = 0, Password = 1, Lines = 2 };

    explicit CDialogString(const QmWidgetBase* owner) : QmDialog(owner) {}

    void SetupDialog();

    QCString label;
    QCString caption;
    QCString value;
    QCString okText;
    QCString cancelText;
    Mode mode = Mode::Line;

public Q_SLOTS:
    void OnOK();

private:
    void SetupUi();
    void AddEdit();

    QVBoxLayout* m_layout = nullptr;
    QLabel* m_label = nullptr;
    QPushButton* m_ok = nullptr;
    QPushButton* m_cancel = nullptr;
    QLineEdit* m_line = nullptr;
    QPlainTextEdit* m_lines = nullptr;
};
