#pragma once

#include "base/strings/Formatter.h"

#include <deque>
#include <vector>

struct CLoginData;

// Collects the values of a request in their order, and fills a format with them. The formats come from the deployment
// settings and may be wrong: a placeholder for which there is no value is left out.
class CRequestText
{
public:
    CRequestText& AddInt(int value);
    CRequestText& AddText(const QString& text);
    CRequestText& AddEncoded(const QString& text);
    // Adds the school's abbreviation, the user name, the password and the login code, each URL-encoded.
    CRequestText& AddLogin(const CLoginData& login);

    QString Fill(const QString& format) const;

private:
    // The arguments point into these texts, and a deque never moves its elements.
    std::deque<QString> m_texts;
    std::vector<CFormatArgument> m_arguments;
};
