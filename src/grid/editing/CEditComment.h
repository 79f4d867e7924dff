#pragma once

#include "base/strings/QCString.h"

#include <QPointer>
#include <QTextEdit>

// Keeps the text of an editor of several lines within a length. It doesn't own the editor, and
// does nothing without one. GUI thread.
class CEditComment : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;

    void Attach(QTextEdit* editor);
    void SetMaxLength(int length);

    QCString GetText() const { return m_editor ? m_editor->toPlainText() : QString(); }
    void SetText(const QString& text);
    void GetSelection(int& start, int& end) const;
    void SetSelection(int start, int end);
    void Update();
    void SetFocus();

private Q_SLOTS:
    void TextChanged();

private:
    QPointer<QTextEdit> m_editor;
    int m_maxLength = std::numeric_limits<int>::max();
};
