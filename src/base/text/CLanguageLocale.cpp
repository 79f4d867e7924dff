#include "base/text/CLanguageLocale.h"

#include "base/core/IsGuiThread.h"
#include "base/text/NumberText.h"
#include "base/text/WhiteSpace.h"

namespace {

constexpr int anyNumber = -1;

constexpr struct
{
    int lcid;
    int language;
    int country;
} lcids[] = {
    {9, QLocale::English, anyNumber},
    {19, QLocale::Dutch, anyNumber},
    {1024, anyNumber, anyNumber},
    {2048, anyNumber, anyNumber},
    {1033, QLocale::English, QLocale::UnitedStates},
    {1043, QLocale::Dutch, QLocale::Netherlands},
    {2057, QLocale::English, QLocale::UnitedKingdom},
    {2067, QLocale::Dutch, QLocale::Belgium},
};

struct Name
{
    const char* text;
    int number;
};
constexpr Name languageNames[] = {
    {"Dutch", QLocale::Dutch},
    {"English", QLocale::English},
    {"French", QLocale::French},
};
constexpr Name countryNames[] = {
    {"Belgium", QLocale::Belgium},
    {"France", QLocale::France},
    {"United Kingdom", QLocale::UnitedKingdom},
    {"United States", QLocale::UnitedStates},
};

template<std::size_t count> int TakeName(const Name (&names)[count], const ZnChar** cursor)
{
    const QStringView text(*cursor, TextLength(*cursor));
    for (const Name& name : names) {
        if (text.startsWith(QLatin1String(name.text))) {
            *cursor += TextLength(name.text);
            return name.number;
        }
    }
    return anyNumber;
}

CDayNames DayNamesOf(const QLocale& locale)
{
    CDayNames names;
    for (int day = 1; day <= 7; ++day) {
        const auto place = static_cast<std::size_t>(day - 1);
        names.shortNames[place] = locale.dayName(day, QLocale::ShortFormat);
        names.longNames[place] = locale.dayName(day, QLocale::LongFormat);
    }
    return names;
}

CDayNames& DayNames()
{
    Q_ASSERT(IsGuiThread());
    static CDayNames names = DayNamesOf(QLocale());
    return names;
}

QLocale LocaleOf(const ZnChar* languageAndCountry)
{
    if (!languageAndCountry || !*languageAndCountry)
        return {};
    const ZnChar* at = languageAndCountry;
    const int language = WideToLong(at, &at);
    const int country = *at ? WideToLong(at + 1) : 0;
    return CLanguageLocale(language, country).GetLocale();
}

} // namespace

QLocale CLanguageLocale::GetLocale() const
{
    if (language == anyNumber)
        return {};
    return {static_cast<QLocale::Language>(language),
        country == anyNumber ? QLocale::AnyCountry : static_cast<QLocale::Country>(country)};
}

bool CLanguageLocale::SetFromLcid(int lcid)
{
    for (const auto& known : lcids) {
        if (known.lcid == lcid) {
            *this = {known.language, known.country};
            return true;
        }
    }
    return false;
}

const ZnChar* CLanguageLocale::SetFromLcidText(const ZnChar** cursor)
{
    *cursor += 2;
    const ZnChar* end = nullptr;
    const int lcid = WideToLong(*cursor, &end, 16);
    return SetFromLcid(lcid) ? end : *cursor;
}

const ZnChar* CLanguageLocale::ParseLanguage(const ZnChar* text)
{
    if (!text)
        return nullptr;
    SkipSpaces(&text);
    if (!*text)
        return nullptr;
    if (text[0] == '0' && (text[1] == 'x' || text[1] == 'X'))
        return SetFromLcidText(&text);
    language = ParseLanguageName(&text);
    SkipSpaces(&text);
    country = ParseCountryName(&text);
    return text;
}

int ParseLanguageName(const ZnChar** cursor)
{
    return TakeName(languageNames, cursor);
}
int ParseCountryName(const ZnChar** cursor)
{
    return TakeName(countryNames, cursor);
}

const CDayNames& GetDayNames()
{
    return DayNames();
}

void FillDayNames(const ZnChar* languageAndCountry)
{
    DayNames() = DayNamesOf(LocaleOf(languageAndCountry));
}
