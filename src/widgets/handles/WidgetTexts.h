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

// What dialogs read from and write to the widgets of a form.

// 0 unchecked, 1 checked, 2 partially.
int GetCheckBoxState(const QCheckBox& box);
void SetCheckBoxState(QCheckBox& box, int state);
int GetButtonChecked(const QAbstractButton& button);
void SetButtonChecked(QAbstractButton& button, int checked);

QString GetLineEditText(const QLineEdit& edit);
void SetLineEditText(QLineEdit& edit, const QString& text);
void SetLabelText(QLabel& label, const QString& text);

// The text that the widget shows; of a rich-text edit without its markup.
QString GetWidgetText(const QComboBox& combo);
QString GetWidgetText(const QAbstractSpinBox& box);
QString GetWidgetText(const QLabel& label);
QString GetWidgetText(const QPlainTextEdit& edit);
QString GetWidgetText(const QTextEdit& edit);
void SetWidgetText(QAbstractButton& button, const QString& text);
void SetWidgetText(QPlainTextEdit& edit, const QString& text);
// A text that looks like HTML is shown as HTML.
void SetWidgetText(QTextEdit& edit, const QString& text);

// Whole decimal numbers. A line edit whose text is no such number gives nothing.
std::optional<int> GetWidgetNumber(const QLineEdit& edit);
int GetWidgetNumber(const QSpinBox& box);
void SetWidgetNumber(QLabel& label, int number);
void SetWidgetNumber(QLineEdit& edit, int number);
void SetWidgetNumber(QSpinBox& box, int number);

// The entry with exactly this text; without one the text goes into the line edit.
void SelectComboText(QComboBox& combo, const QString& text);
void SetSpinBoxText(QDoubleSpinBox& box, const QString& number);
// In Qt's text date format.
void SetDateTimeText(QDateTimeEdit& edit, const QString& text);
