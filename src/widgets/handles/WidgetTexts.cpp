#include "widgets/handles/WidgetTexts.h"

#include "base/text/NumberText.h"

#include <QCheckBox>
#include <QComboBox>
#include <QDateTimeEdit>
#include <QDoubleSpinBox>
#include <QLabel>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QSpinBox>
#include <QTextEdit>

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

QString GetWidgetText(const QComboBox& combo)
{
    return combo.currentText();
}

QString GetWidgetText(const QAbstractSpinBox& box)
{
    return box.text();
}

QString GetWidgetText(const QLabel& label)
{
    return label.text();
}

QString GetWidgetText(const QPlainTextEdit& edit)
{
    return edit.toPlainText();
}

QString GetWidgetText(const QTextEdit& edit)
{
    return edit.toPlainText();
}

void SetWidgetText(QAbstractButton& button, const QString& text)
{
    button.setText(text);
}

void SetWidgetText(QPlainTextEdit& edit, const QString& text)
{
    edit.setPlainText(text);
}

void SetWidgetText(QTextEdit& edit, const QString& text)
{
    edit.setText(text);
}

std::optional<int> GetWidgetNumber(const QLineEdit& edit)
{
    bool isNumber = false;
    const int number = edit.text().toInt(&isNumber);
    return isNumber ? std::optional(number) : std::nullopt;
}

int GetWidgetNumber(const QSpinBox& box)
{
    return box.value();
}

void SetWidgetNumber(QLabel& label, int number)
{
    label.setNum(number);
}

void SetWidgetNumber(QLineEdit& edit, int number)
{
    edit.setText(QString::number(number));
}

void SetWidgetNumber(QSpinBox& box, int number)
{
    box.setValue(number);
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
