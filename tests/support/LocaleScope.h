#pragma once

#include "base/text/CNumberSeparators.h"

#include <QLocale>

// What the user's locale is for the length of a test.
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
