#pragma once

#include "base/text/AnsiText.h"

#include <optional>

// A text that can be read as a zero-terminated UTF-16 or Windows-1252 string. The pointers stay valid until the text is
// set again or destroyed.
class CAnsiViewText
{
public:
    CAnsiViewText(const QString& text = {}) : m_text(text) {}

    const QCString& Get() const { return m_text; }
    const ZnChar* GetWide() const { return m_text.GetWideBuffer(); }
    const char* GetAnsi() const
    {
        if (!m_ansi)
            m_ansi = ToAnsiCopy(m_text);
        return m_ansi->constData();
    }

private:
    QCString m_text;
    mutable std::optional<QByteArray> m_ansi;
};
