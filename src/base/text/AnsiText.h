#pragma once

#include "base/strings/QCString.h"
#include "platform/text/CodePage.h"

#include <QByteArray>

// Copies of a text for interfaces that take single bytes (Windows-1252) or wide buffers.

inline QByteArray ToAnsiCopy(const QString& text)
{
    return CodePage::FromUnicode(text);
}
inline QByteArray WideToAnsiCopy(const ZnChar* text)
{
    return CodePage::FromUnicode(ToQString(text));
}
inline unsigned char WideCharToAnsi(ZnChar character)
{
    return CodePage::FromUnicode(character);
}

// Returns the bytes written, the NUL included. What doesn't fit is clipped, and the
// result is 0 then; it is 0 for a null text too.
int WideToAnsi(const ZnChar* text, char* buffer, int size);

// Copies the text and its NUL into a buffer, which must be large enough. CopyToWide returns the text's length,
// CopyToWideSize the number of bytes written.
int CopyToWide(const QString& text, ZnChar* buffer);
inline int CopyToWideSize(const QString& text, ZnChar* buffer)
{
    return 2 * CopyToWide(text, buffer) + 2;
}

// A text that keeps the byte forms that it gave out, so that their pointers stay valid until the
// object ends.
class QCStringBytes
{
public:
    QCStringBytes(const QString& text) : m_text(text) {}

    const QCString& GetText() const { return m_text; }
    const char* GetLatin1() { return (m_latin1.isEmpty() ? m_latin1 = m_text.toLatin1() : m_latin1).constData(); }
    const char* GetUtf8() { return (m_utf8.isEmpty() ? m_utf8 = m_text.toUtf8() : m_utf8).constData(); }

private:
    QCString m_text;
    QByteArray m_latin1;
    QByteArray m_utf8;
};
