#pragma once

#include <QString>

// The text of docs/report-language.md.
QString ReadLanguageGuide();
// Returns one of the definitions on that page. They count from 1.
QString GuideExample(int number = 1);
