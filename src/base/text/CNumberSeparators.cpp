#include "base/text/CNumberSeparators.h"

#include <QLocale>

#include <clocale>

namespace {

// Language names that SetCrtLocale accepts although QLocale doesn't know them.
constexpr struct
{
    const char* name;
    const char* locale;
} languages[] = {
    {"dutch", "nl_NL"},
    {"french", "fr_FR"},
    {"english", "en_US"},
    {"enu", "en_US"},
};

QString LocaleName(const QString& name)
{
    for (const auto& language : languages) {
        if (name.compare(QLatin1String(language.name), Qt::CaseInsensitive) == 0)
            return QLatin1String(language.locale);
    }
    return QString(name).replace('-', '_');
}

} // namespace

void CNumberSeparators::Refresh()
{
    RefreshQt();
    crtDecimalPoint = qtDecimalPoint;
    crtThousandsSeparator = qtGroupSeparator;
}

void CNumberSeparators::RefreshQt()
{
    const QLocale locale;
    qtDecimalPoint = locale.decimalPoint().unicode();
    qtGroupSeparator = locale.groupSeparator().unicode();
}

void CNumberSeparators::SetCrtLocale(int category, const ZnChar* name)
{
    if (category != LC_ALL && category != LC_NUMERIC)
        return;
    const QString wanted = ToQString(name);
    const bool plain = wanted == QLatin1String("C");
    const QLocale locale = wanted.isEmpty() ? QLocale() : QLocale(LocaleName(wanted));
    if (locale.language() == QLocale::C && !plain && !wanted.isEmpty())
        return;
    crtDecimalPoint = locale.decimalPoint().unicode();
    crtThousandsSeparator = plain ? 0 : locale.groupSeparator().unicode();
}

CNumberSeparators& GetNumberSeparators()
{
    static CNumberSeparators separators;
    return separators;
}
