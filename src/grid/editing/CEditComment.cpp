#include "grid/editing/CEditComment.h"

void CEditComment::Attach(QTextEdit* editor)
{
    if (m_editor)
        m_editor->disconnect(this);
    m_editor = editor;
    if (editor)
        connect(editor, &QTextEdit::textChanged, this, &CEditComment::TextChanged);
}

void CEditComment::SetMaxLength(int length)
{
    m_maxLength = std::max(length, 0);
    TextChanged();
}

void CEditComment::TextChanged()
{
    const QString text = GetText();
    if (text.size() <= m_maxLength)
        return;
    const int cursor = std::min(m_editor->textCursor().position(), m_maxLength);
    SetText(text.left(m_maxLength));
    SetSelection(cursor, cursor);
}

void CEditComment::SetText(const QString& text)
{
    if (m_editor)
        m_editor->setPlainText(text);
}

void CEditComment::GetSelection(int& start, int& end) const
{
    start = m_editor ? m_editor->textCursor().selectionStart() : 0;
    end = m_editor ? m_editor->textCursor().selectionEnd() : 0;
}

void CEditComment::SetSelection(int start, int end)
{
    if (!m_editor)
        return;
    const int length = GetText().size();
    QTextCursor cursor = m_editor->textCursor();
    cursor.setPosition(std::clamp(start, 0, length));
    cursor.setPosition(std::clamp(end, 0, length), QTextCursor::KeepAnchor);
    m_editor->setTextCursor(cursor);
}

void CEditComment::Update()
{
    if (m_editor)
        m_editor->update();
}

void CEditComment::SetFocus()
{
    if (m_editor)
        m_editor->setFocus();
}
