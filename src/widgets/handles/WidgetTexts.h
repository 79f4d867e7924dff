#pragma once

#include <QString>

#include <optional>

class QAbstractButton;
class QAbstractSpinBox;
class QCheckBox;
class QComboBox;
class QDateTimeEdit;
class QDoubleSpinBox;
class QLabel;
class QLineEdit;
class QPlainTextEdit;
class QSpinBox;
class QTextEdit;

// Functions with which dialogs read and write the values of their widgets.

// The state is 0 for unchecked, 1 for checked and 2 for partially checked.
int GetCheckBoxState(const QCheckBox& box);
void SetCheckBoxState(QCheckBox& box, int state);
int GetButtonChecked(const QAbstractButton& button);
void SetButtonChecked(QAbstractButton& button, int checked);

QString GetLineEditText(const QLineEdit& edit);
void SetLineEditText(QLineEdit& edit, const QString& text);
void SetLabelText(QLabel& label, const QString& text);

// These return the text that the widget shows, without any markup in the case of a rich-text edit.
QString GetWidgetText(const QComboBox& combo);
QString GetWidgetText(const QAbstractSpinBox& box);
QString GetWidgetText(const QLabel& label);
QString GetWidgetText(const QPlainTextEdit& edit);
QString GetWidgetText(const QTextEdit& edit);
void SetWidgetText(QAbstractButton& button, const QString& text);
void SetWidgetText(QPlainTextEdit& edit, const QString& text);
// A text that looks like HTML is shown as HTML.
void SetWidgetText(QTextEdit& edit, const QString& text);

// These read and write whole decimal numbers. A line edit that holds any other text gives nothing.
std::optional<int> GetWidgetNumber(const QLineEdit& edit);
int GetWidgetNumber(const QSpinBox& box);
void SetWidgetNumber(QLabel& label, int number);
void SetWidgetNumber(QLineEdit& edit, int number);
void SetWidgetNumber(QSpinBox& box, int number);

// Selects the entry with exactly this text. When there is none, an editable box shows the text in its edit field.
void SelectComboText(QComboBox& combo, const QString& text);
void SetSpinBoxText(QDoubleSpinBox& box, const QString& number);
// The text is in the format Qt::TextDate.
void SetDateTimeText(QDateTimeEdit& edit, const QString& text);
