#pragma once

#include "base/strings/QCString.h"
#include "widgets/handles/QmWidgetBase.h"

#include <QAbstractButton>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QSpinBox>
#include <QTabWidget>
#include <QTextEdit>
#include <QTreeWidget>

class QmLineEditBase : public QmWidgetBase
{
public:
    explicit QmLineEditBase(QLineEdit* edit = nullptr) : QmWidgetBase(edit) {}

    QCString GetText() const { return Edit()->text(); }
    void SetText(const QString& text) { Edit()->setText(text); }
    void SetMaxLength(int length);
    bool IsModified() const { return Edit()->isModified(); }
    void SetModified(bool modified) { Edit()->setModified(modified); }

    // A negative end counts from the text's end: -1 selects up to it.
    void SetSelection(int start, int end);
    int GetSelectionStart() const { return Edit()->selectionStart(); }
    int GetCursorPosition() const { return Edit()->cursorPosition(); }

private:
    QLineEdit* Edit() const { return static_cast<QLineEdit*>(GetWidget()); }
};

using QmLineEditPtr = QmLineEditBase;

class QmComboBoxBase : public QmWidgetBase
{
public:
    explicit QmComboBoxBase(QComboBox* combo = nullptr) : QmWidgetBase(combo) {}

    int GetCount() const { return Combo()->count(); }
    int AddText(const QString& text);
    void RemoveRow(int row) { Combo()->removeItem(row); }
    void RemoveAll() { Combo()->clear(); }
    int GetCurrentRow() const { return Combo()->currentIndex(); }
    // In an editable box, row -1 also moves the keyboard focus from the list back to the edit field.
    void SetCurrentRow(int row);

    // These search from row `start` on, make the first match current and return its row, or -1. SelectText needs the
    // exact text; SelectBeginning matches a prefix and ignores case.
    int SelectText(int start, const QString& text);
    int SelectBeginning(int start, const QString& text);

    quint32 GetData(int row) const { return Combo()->itemData(row).toUInt(); }
    void SetData(int row, quint32 data);
    QCString GetText() const { return Combo()->currentText(); }
    void SetEditText(const QString& text) { Combo()->setEditText(text); }
    void RemoveCompleter() { Combo()->setCompleter(nullptr); }

    // The list of an editable box becomes a tree; typing in the open list edits the text.
    void SetTreeDropDown();

private:
    QComboBox* Combo() const { return static_cast<QComboBox*>(GetWidget()); }
    int Select(int start, const QString& text, Qt::MatchFlags match);
};

class QmComboBox : public QmComboBoxBase
{
public:
    ZN_OBJECT_CLASS(QmComboBox, QmWidgetBase)
    using QmComboBoxBase::QmComboBoxBase;
};

// The edit field and the list that SetTreeDropDown installs. The list passes typed keys on to the field.
class QmComboLineEdit : public QLineEdit
{
    Q_OBJECT
public:
    using QLineEdit::QLineEdit;

public Q_SLOTS:
    void KeyPressed(QKeyEvent* event) { keyPressEvent(event); }
};

class QmComboTreeWidget : public QTreeWidget
{
    Q_OBJECT
public:
    using QTreeWidget::QTreeWidget;

Q_SIGNALS:
    // Emitted for every key except Up and Down, which the tree handles itself.
    void UnWorkedKey(QKeyEvent* event);

protected:
    void keyPressEvent(QKeyEvent* event) override;
};

class QmTabBar : public QmWidgetBase
{
public:
    ZN_OBJECT_CLASS(QmTabBar, QmWidgetBase)

    explicit QmTabBar(QTabWidget* tabs = nullptr) : QmWidgetBase(tabs) {}

    int AddTab(QWidget* page, const QString& title) { return Tabs()->addTab(page, title); }
    void ShowScrollButtons() { Tabs()->setUsesScrollButtons(true); }

private:
    QTabWidget* Tabs() const { return static_cast<QTabWidget*>(GetWidget()); }
};

// A handle on a rich-text edit. It remembers the HTML that was last set or read, for RestoreHtml.
class QmRichTextEdit : public QmWidgetBase
{
public:
    explicit QmRichTextEdit(QTextEdit* edit = nullptr) : QmWidgetBase(edit) {}

    // Strike elements, which Qt doesn't know, become spans.
    void SetHtml(const QString& html, bool modified = true);
    // Reading the HTML also marks the document as unmodified.
    QCString GetHtml();
    void RestoreHtml() { Edit()->setHtml(m_html); }
    bool IsModified() const { return Edit()->document()->isModified(); }
    void SetTextColor(QRgb color) { Edit()->setTextColor(QColor(color)); }

private:
    QTextEdit* Edit() const { return static_cast<QTextEdit*>(GetWidget()); }

    QString m_html;
};

class QmLabel : public QmWidgetBase
{
public:
    explicit QmLabel(QLabel* label = nullptr) : QmWidgetBase(label) {}

    QCString GetText() const { return Label()->text(); }
    void SetText(const QString& text) { Label()->setText(text); }

private:
    QLabel* Label() const { return static_cast<QLabel*>(GetWidget()); }
};

class QmSpinBox : public QmWidgetBase
{
public:
    explicit QmSpinBox(QSpinBox* box = nullptr) : QmWidgetBase(box) {}

    QCString GetText() const { return Box()->text(); }
    // Reads the text as a whole decimal number; any other text counts as 0.
    void SetText(const QString& number) { Box()->setValue(number.toInt()); }

private:
    QSpinBox* Box() const { return static_cast<QSpinBox*>(GetWidget()); }
};

class QmButton : public QmWidgetBase
{
public:
    explicit QmButton(QAbstractButton* button = nullptr) : QmWidgetBase(button) {}

    // Without a widget the button is unchecked and stays so.
    bool IsChecked() const { return Button() && Button()->isChecked(); }
    void SetChecked(bool checked);
    // Takes the picture from the resources: ":/Images/" and the number.
    void SetIcon(int image);

private:
    QAbstractButton* Button() const { return static_cast<QAbstractButton*>(GetWidget()); }
};
