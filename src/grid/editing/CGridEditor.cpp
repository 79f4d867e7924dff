#include "grid/editing/CGridEditor.h"

#include "grid/core/CGridEditing.h"

#include <QKeyEvent>

QValidator::State CValidateNoDoubleCheck::validate(QString& text, int& position) const
{
    const State inner = m_inner ? m_inner->validate(text, position) : Acceptable;
    if (inner != Acceptable)
        return inner;
    return std::exchange(m_lastAccepted, text) == text ? Intermediate : Acceptable;
}

bool IsTyping(const QKeyEvent& event)
{
    // Control with Alt is how some keyboards reach their third characters.
    const bool isCommand = event.modifiers() & Qt::ControlModifier && !(event.modifiers() & Qt::AltModifier);
    return !isCommand && !event.text().isEmpty() && event.text().front().isPrint();
}

CGridEditor::CGridEditor(CGridEditing& grid) : QLineEdit(&grid)
{
    setWindowFlag(Qt::FramelessWindowHint);
    // A row is one line high, which leaves no room for a frame.
    setFrame(false);
}

CGridEditing* CGridEditor::GetGrid() const
{
    return qobject_cast<CGridEditing*>(parent());
}

void CGridEditor::SetNoDoubleCheck(bool on)
{
    if (on && !m_noDoubleCheck)
        m_noDoubleCheck = new CValidateNoDoubleCheck(*this);
    setValidator(on ? m_noDoubleCheck : nullptr);
}

bool CGridEditor::LeavesCell(int key) const
{
    switch (key) {
    case Qt::Key_Up:
    case Qt::Key_Down:
    case Qt::Key_Tab:
    case Qt::Key_Backtab: return true;
    case Qt::Key_Left: return !hasSelectedText() && cursorPosition() == 0;
    case Qt::Key_Right: return !hasSelectedText() && cursorPosition() == text().size();
    default: return false;
    }
}

void CGridEditor::keyPressEvent(QKeyEvent* event)
{
    if (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter) {
        if (!GetGrid()->CommitAndMove())
            setFocus();
        return;
    }
    if (LeavesCell(event->key())) {
        event->ignore();
        return;
    }
    if (IsTyping(*event) && !GetGrid()->AcceptChar(event->text().front()))
        return;
    if (event->key() == Qt::Key_Escape)
        Q_EMIT cancelInput();
    QLineEdit::keyPressEvent(event);
    if (event->isAccepted())
        Q_EMIT keyPressedHandled();
}

void CGridEditor::focusOutEvent(QFocusEvent* event)
{
    // The edit goes on while the editor's context menu or the list of a drop-down is open.
    if (event->reason() == Qt::PopupFocusReason)
        return;
    if (CGridEditing* grid = GetGrid())
        grid->OnEditorFocusLost();
    QLineEdit::focusOutEvent(event);
}
