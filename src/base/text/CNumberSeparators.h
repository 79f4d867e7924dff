#pragma once

#include "platform/text/ZnChar.h"

class QLocale;

// The decimal point and group separator that the user sees. The C library itself
// always reads and writes "."; the first pair is what texts show that follow its
// locale, the second what texts show that follow Qt's. A separator of 0 means none.
class CNumberSeparators
{
public:
    CNumberSeparators() { Refresh(); }

    // Read all four, or the second pair, from the default QLocale again.
    void Refresh();
    void RefreshQt();

    // The first pair as the named language writes it ("nl-BE", "fr_FR", "English", "C");
    // category is LC_ALL or LC_NUMERIC, others change nothing here.
    void SetCrtLocale(int category, const ZnChar* name);

    ZnChar crtDecimalPoint = '.';
    ZnChar crtThousandsSeparator = 0;
    ZnChar qtDecimalPoint = '.';
    ZnChar qtGroupSeparator = 0;
};

// The process-wide record, filled on first use. Whoever changes the default QLocale
// refreshes it afterwards, while no other thread formats.
CNumberSeparators& GetNumberSeparators();

inline ZnChar GetDecimalPointCRT() { return GetNumberSeparators().crtDecimalPoint; }
inline ZnChar GetThousandsSeparatorCRT() { return GetNumberSeparators().crtThousandsSeparator; }
inline void RefreshQt() { GetNumberSeparators().RefreshQt(); }
