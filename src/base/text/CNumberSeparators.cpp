#include "base/text/CNumberSeparators.h"

#include <QLocale>

#include <clocale>

namespace {

// The thin space of newer locale data becomes the plain no-break space, which narrow
// texts can hold too.
ZnChar ToSeparator(QChar character)
{
    return character.unicode() == 0x202F ? ZnChar(0xA0) : ZnChar(character.unicode());
}

// The languages by the names that the C library of older systems gave them.
constexpr struct { const char* name; const char* locale; } languages[] = {
    {"dutch", "nl_NL"}, {"french", "fr_FR"}, {"english", "en_US"}, {"enu", "en_US"},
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
    qtDecimalPoint = ToSeparator(locale.decimalPoint());
    qtGroupSeparator = ToSeparator(locale.groupSeparator());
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
    crtDecimalPoint = ToSeparator(locale.decimalPoint());
    crtThousandsSeparator = plain ? ZnChar(0) : ToSeparator(locale.groupSeparator());
}

CNumberSeparators& GetNumberSeparators()
{
    static CNumberSeparators separators;
    return separators;
}
