#include "widgets/handles/WidgetTexts.h"

#include "base/text/NumberText.h"

#include <QCheckBox>
#include <QComboBox>
#include <QDateTimeEdit>
#include <QDoubleSpinBox>
#include <QLabel>
#include <QLineEdit>

int GetCheckBoxState(const QCheckBox& box)
{
    switch (box.checkState()) {
    case Qt::Checked: return 1;
    case Qt::PartiallyChecked: return 2;
    case Qt::Unchecked: break;
    }
    return 0;
}

void SetCheckBoxState(QCheckBox& box, int state)
{
    box.setCheckState(state == 0 ? Qt::Unchecked : state == 1 ? Qt::Checked : Qt::PartiallyChecked);
}

int GetButtonChecked(const QAbstractButton& button)
{
    return button.isChecked();
}

void SetButtonChecked(QAbstractButton& button, int checked)
{
    button.setChecked(checked != 0);
}

QString GetLineEditText(const QLineEdit& edit)
{
    return edit.text();
}

void SetLineEditText(QLineEdit& edit, const QString& text)
{
    edit.setText(text);
}

void SetLabelText(QLabel& label, const QString& text)
{
    label.setText(text);
}

void SelectComboText(QComboBox& combo, const QString& text)
{
    const int row = combo.findText(text, Qt::MatchExactly | Qt::MatchCaseSensitive);
    combo.setCurrentIndex(row);
    if (row < 0 && combo.lineEdit())
        combo.lineEdit()->setText(text);
}

void SetSpinBoxText(QDoubleSpinBox& box, const QString& number)
{
    box.setValue(ParseDoubleText(number));
}

void SetDateTimeText(QDateTimeEdit& edit, const QString& text)
{
    edit.setDateTime(QDateTime::fromString(text, Qt::TextDate));
}
