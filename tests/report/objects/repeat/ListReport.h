#pragma once

#include "report/support/TestReport.h"

// A report whose repeats run over the words of their property Items, as in "Items=a b c", or over the numbers from 1 to
// a limit, as in "Items=#40". Expressions read the nearest repeat's current word as Item, its position as Item.Index,
// and the word of the repeat around it as Outer. For the word "?", Item has no value.
class ListReport : public TestReport
{
public:
    // " | " stands for the end of a line.
    explicit ListReport(const QString& text);

    // Returns the texts of all pages, with a slash between pages, as in "a b / c d".
    QString Pages();
};
