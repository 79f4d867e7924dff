#pragma once

#include "platform/text/ZnChar.h"

#include <QLocale>

#include <array>

// A language and a country as QLocale numbers. A language of -1 means the default locale, and a country of -1 any
// country.
class CLanguageLocale
{
public:
    CLanguageLocale() = default;
    CLanguageLocale(int languageNumber, int countryNumber) : language(languageNumber), country(countryNumber) {}

    QLocale GetLocale() const;

    // Sets both from a locale id (LCID), such as 1043 for Dutch. An unknown id changes nothing and gives false.
    bool SetFromLcid(int lcid);
    // Reads a locale id written as "0x413"; the cursor must be on the "0x" and moves past those two characters. Returns
    // the position behind the number when the id is known, and the cursor otherwise.
    const ZnChar* SetFromLcidText(const ZnChar** cursor);

    // Reads names ("Dutch Belgium", "English") or a "0x" locale id. Returns the position behind what was read, or null
    // for a blank text.
    const ZnChar* ParseLanguage(const ZnChar* text);

    int language = -1;
    int country = -1;
};

// These return the QLocale number of the name at the cursor and move the cursor past it; -1 for an unknown name.
int ParseLanguageName(const ZnChar** cursor);
int ParseCountryName(const ZnChar** cursor);

// The names of the days, Monday first. They are those of the default locale until FillDayNames is called. Use both
// functions on the GUI thread only.
struct CDayNames
{
    std::array<QString, 7> shortNames;
    std::array<QString, 7> longNames;
};
const CDayNames& GetDayNames();

// Takes the day names from the locale "language,country" (two QLocale numbers), or from the default locale when the
// text is null or empty.
void FillDayNames(const ZnChar* languageAndCountry = nullptr);
