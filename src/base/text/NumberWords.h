#pragma once

#include "base/strings/QCString.h"

#include <QLocale>

// Writes numbers in words: in French for the language id 12 or a French locale, and in Dutch otherwise.

int LanguageIdFromLocale(const QLocale& locale);

QCString NumberToWords(qint64 number, int languageId);
inline QCString NumberToWords(qint64 number, const QLocale& locale)
{
    return NumberToWords(number, LanguageIdFromLocale(locale));
}

// Writes an ordinal such as "éénentwintigste". Only numbers up to 100 are supported.
QCString NumberToOrdinal(int number, int languageId);
inline QCString NumberToOrdinal(int number, const QLocale& locale)
{
    return NumberToOrdinal(number, LanguageIdFromLocale(locale));
}

// Writes an amount as euros and cents.
QCString AmountToWords(double amount, int languageId);
inline QCString AmountToWords(double amount, const QLocale& locale)
{
    return AmountToWords(amount, LanguageIdFromLocale(locale));
}

// Writes 2.5 as "twee en vijf tienden". At most 8 decimals are used; with 0 the number is rounded to a whole one.
QCString DecimalToWords(double number, int decimals, int languageId);
inline QCString DecimalToWords(double number, int decimals, const QLocale& locale)
{
    return DecimalToWords(number, decimals, LanguageIdFromLocale(locale));
}
