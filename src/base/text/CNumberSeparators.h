#pragma once

#include "platform/text/ZnChar.h"

class QLocale;

// The decimal points and group separators that the user sees; a separator of 0 means none. There are two pairs: the qt
// pair follows the default QLocale, and the crt ("C runtime") pair can be set apart from it with SetCrtLocale. The real
// C library isn't affected and always uses ".".
class CNumberSeparators
{
public:
    CNumberSeparators() { Refresh(); }

    // Refresh takes both pairs from the default QLocale again, RefreshQt only the qt pair.
    void Refresh();
    void RefreshQt();

    // Sets the crt pair to that of the named language ("nl-BE", "fr_FR", "English", "C"). Nothing changes for an
    // unknown name, or unless category is LC_ALL or LC_NUMERIC.
    void SetCrtLocale(int category, const ZnChar* name);

    ZnChar crtDecimalPoint = '.';
    ZnChar crtThousandsSeparator = 0;
    ZnChar qtDecimalPoint = '.';
    ZnChar qtGroupSeparator = 0;
};

// Returns the separators of the whole process, which are filled on first use. After changing the default QLocale,
// refresh them while no other thread formats numbers.
CNumberSeparators& GetNumberSeparators();

inline ZnChar GetDecimalPointCRT()
{
    return GetNumberSeparators().crtDecimalPoint;
}
inline ZnChar GetThousandsSeparatorCRT()
{
    return GetNumberSeparators().crtThousandsSeparator;
}
inline void RefreshQt()
{
    GetNumberSeparators().RefreshQt();
}
