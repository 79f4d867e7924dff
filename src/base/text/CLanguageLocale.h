#pragma once

#include "platform/text/ZnChar.h"

#include <QLocale>

#include <array>

// A language and a country by their QLocale numbers; -1 means the default locale and
// any country. A plain value.
class CLanguageLocale
{
public:
    CLanguageLocale() = default;
    CLanguageLocale(int languageNumber, int countryNumber) : language(languageNumber), country(countryNumber) {}

    QLocale GetLocale() const;

    // From a system language number such as 1043; an unknown one changes nothing and
    // gives false.
    bool SetFromLcid(int lcid);
    // The cursor stands on "0x" and is moved past it. Returns the position after the
    // number when it is known, else the cursor.
    const ZnChar* SetFromLcidText(const ZnChar** cursor);

    // Names ("Dutch Belgium", "English") or a "0x" number. Returns the position after
    // what was read, null for a text without content.
    const ZnChar* ParseLanguage(const ZnChar* text);

    int language = -1;
    int country = -1;
};

// The QLocale number of the name at the cursor, which moves past it; -1 when none fits.
int ParseLanguageName(const ZnChar** cursor);
int ParseCountryName(const ZnChar** cursor);

// The names of the days, Monday first; those of the default locale until FillDayNames is called.
// They belong to the GUI thread.
struct CDayNames
{
    std::array<QString, 7> shortNames;
    std::array<QString, 7> longNames;
};
const CDayNames& GetDayNames();

// Fills them for "language,country" (two QLocale numbers), or for the default locale.
void FillDayNames(const ZnChar* languageAndCountry = nullptr);
