#pragma once

#include "internet/InternetExport.h"
#include "internet/text/CAnsiViewText.h"

namespace ZnInternet {

// A text that the library fills: a reply, or the description of a failure.
class ZN_INTERNET_EXPORT CZniString
{
public:
    CZniString() = default;
    ~CZniString();

    // Valid until the library fills the text again.
    const ZnChar* Get() const { return m_text.GetWide(); }
    const char* GetAnsi() const { return m_text.GetAnsi(); }
    operator const ZnChar*() const { return Get(); }
    operator const char*() const { return GetAnsi(); }
    int GetLength() const { return GetText().size(); }
    const QCString& GetText() const { return m_text.Get(); }

    void Set(const QString& text) { m_text = text; }

private:
    CAnsiViewText m_text;
};

} // namespace ZnInternet
