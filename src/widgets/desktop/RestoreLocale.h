#pragma once

#include <QString>

// Sets the C library's locale from the text that setlocale(LC_ALL, nullptr) gave: one name
// for all categories, or pairs such as "LC_TIME=nl_NL;LC_COLLATE=C". Other names are passed
// over. Numbers stay with ".", whatever the text says. While no other thread formats.
void RestoreLocale(const QString& saved);
