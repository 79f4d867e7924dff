#pragma once

#include <QString>

// Sets the C library's locale from a text that setlocale(LC_ALL, nullptr) returned: one name for all categories, or
// pairs such as "LC_TIME=nl_NL;LC_COLLATE=C". Unknown categories are skipped, and LC_NUMERIC always ends up as "C". No
// other thread may use the locale during the call.
void RestoreLocale(const QString& saved);
