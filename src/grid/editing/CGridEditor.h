#pragma once

#include <QLineEdit>
#include <QPointer>
#include <QValidator>

class CGridEditing;

// Accepts a text once: the same one again is incomplete, so that a line edit doesn't tell twice
// that it is done. It asks the editor's former validator first, and belongs to the editor.
class CValidateNoDoubleCheck : public QValidator
{
public:
    explicit CValidateNoDoubleCheck(QLineEdit& editor) : QValidator(&editor), m_inner(editor.validator()) {}

    State validate(QString& text, int& position) const override;

private:
    QPointer<const QValidator> m_inner;
    mutable QString m_lastAccepted;
};

// The line that lies over the cell being edited; its grid is its parent. The keys that lead out
// of the cell it leaves to the grid.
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

    // Null while the grid is being destroyed.
    CGridEditing* GetGrid() const;

    CValidateNoDoubleCheck* m_noDoubleCheck = nullptr;
};

// Whether the key puts a character into a text.
bool IsTyping(const QKeyEvent& event);
