#pragma once

#include "base/text/CNumberSeparators.h"

#include <QLocale>

// Sets the user's locale, with its number separators, as long as this object lives.
class LocaleScope
{
public:
    explicit LocaleScope(const QLocale& locale)
    {
        QLocale::setDefault(locale);
        GetNumberSeparators().Refresh();
    }
    ~LocaleScope()
    {
        QLocale::setDefault(m_before);
        GetNumberSeparators().Refresh();
    }

private:
    Q_DISABLE_COPY(LocaleScope)

    const QLocale m_before;
};
