#pragma once

#include "base/strings/QCString.h"

#include <QLocale>

// Numbers in words, in French for language 12 or a French locale, else in Dutch.

int LanguageIdFromLocale(const QLocale& locale);

QCString NumberToWords(qint64 number, int languageId);
inline QCString NumberToWords(qint64 number, const QLocale& locale) { return NumberToWords(number, LanguageIdFromLocale(locale)); }

// "éénentwintigste"; up to 100.
QCString NumberToOrdinal(int number, int languageId);
inline QCString NumberToOrdinal(int number, const QLocale& locale) { return NumberToOrdinal(number, LanguageIdFromLocale(locale)); }

// Euros and cents.
QCString AmountToWords(double amount, int languageId);
inline QCString AmountToWords(double amount, const QLocale& locale) { return AmountToWords(amount, LanguageIdFromLocale(locale)); }

// "twee en vijf tienden"; at most 8 decimals, none rounds to a whole number.
QCString DecimalToWords(double number, int decimals, int languageId);
inline QCString DecimalToWords(double number, int decimals, const QLocale& locale) { return DecimalToWords(number, decimals, LanguageIdFromLocale(locale)); }
