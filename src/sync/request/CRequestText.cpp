#include "sync/request/CRequestText.h"

#include "base/text/UrlEncoding.h"
#include "sync/CSyncHost.h"

CRequestText& CRequestText::AddInt(int value)
{
    m_arguments.emplace_back(value);
    return *this;
}

CRequestText& CRequestText::AddText(const QString& text)
{
    m_arguments.emplace_back(m_texts.emplace_back(text));
    return *this;
}

CRequestText& CRequestText::AddEncoded(const QString& text)
{
    return AddText(ZnTextEncoding::UrlEncode(text));
}

CRequestText& CRequestText::AddLogin(const CLoginData& login)
{
    return AddEncoded(login.schoolname)
        .AddEncoded(login.username)
        .AddEncoded(login.password)
        .AddEncoded(login.loginCode);
}

QString CRequestText::Fill(const QString& format) const
{
    return FormatWideV(ToZnChars(format), m_arguments.data(), static_cast<int>(m_arguments.size()));
}
