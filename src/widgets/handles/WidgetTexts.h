#pragma once

#include <QString>

class QAbstractButton;
class QCheckBox;
class QComboBox;
class QDateTimeEdit;
class QDoubleSpinBox;
class QLabel;
class QLineEdit;

// What dialogs read from and write to the widgets of a form.

// 0 unchecked, 1 checked, 2 partially.
int GetCheckBoxState(const QCheckBox& box);
void SetCheckBoxState(QCheckBox& box, int state);
int GetButtonChecked(const QAbstractButton& button);
void SetButtonChecked(QAbstractButton& button, int checked);

QString GetLineEditText(const QLineEdit& edit);
void SetLineEditText(QLineEdit& edit, const QString& text);
void SetLabelText(QLabel& label, const QString& text);

// The entry with exactly this text; without one the text goes into the line edit.
void SelectComboText(QComboBox& combo, const QString& text);
void SetSpinBoxText(QDoubleSpinBox& box, const QString& number);
// In Qt's text date format.
void SetDateTimeText(QDateTimeEdit& edit, const QString& text);
