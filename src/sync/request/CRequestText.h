#pragma once

#include "base/strings/Formatter.h"

#include <deque>
#include <vector>

struct CLoginData;

// The values of a request, in their order. The formats that they fill come from the
// deployment settings, so a value that a format asks for too much is left out.
class CRequestText
{
public:
    CRequestText& AddInt(int value);
    CRequestText& AddText(const QString& text);
    CRequestText& AddEncoded(const QString& text);
    // School abbreviation, user name, password and login code, encoded.
    CRequestText& AddLogin(const CLoginData& login);

    QString Fill(const QString& format) const;

private:
    // The arguments look into the texts, which never move.
    std::deque<QString> m_texts;
    std::vector<CFormatArgument> m_arguments;
};
