#pragma once

#include <QLineEdit>
#include <QPointer>
#include <QValidator>

class CGridEditing;

// A validator that accepts a text only once, so that a line edit doesn't report twice that editing has finished. It
// asks the editor's former validator first. The editor owns it.
class CValidateNoDoubleCheck : public QValidator
{
public:
    explicit CValidateNoDoubleCheck(QLineEdit& editor) : QValidator(&editor), m_inner(editor.validator()) {}

    State validate(QString& text, int& position) const override;

private:
    QPointer<const QValidator> m_inner;
    mutable QString m_lastAccepted;
};

// The line edit that lies over the cell being edited. Its parent is the grid, to which it leaves the keys that lead out
// of the cell.
class CGridEditor : public QLineEdit
{
    Q_OBJECT
public:
    explicit CGridEditor(CGridEditing& grid);

    void SetNoDoubleCheck(bool on);

Q_SIGNALS:
    void cancelInput();
    void keyPressedHandled();

protected:
    void keyPressEvent(QKeyEvent* event) override;
    void focusOutEvent(QFocusEvent* event) override;
    bool focusNextPrevChild(bool) override { return false; }

private:
    bool LeavesCell(int key) const;

    // Returns null while the grid is being destroyed.
    CGridEditing* GetGrid() const;

    CValidateNoDoubleCheck* m_noDoubleCheck = nullptr;
};

// True when the key types a character and isn't a command.
bool IsTyping(const QKeyEvent& event);
