#pragma once

#include <QString>

// Returns one of the definitions in docs/report-language.md. They count from 1 in the order of the page.
QString GuideExample(int number = 1);
