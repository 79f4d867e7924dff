#pragma once

#include "report/support/TestReport.h"

// A report whose repeats run over the words of their property Items: "Items=a b c", or over the
// numbers up to one: "Items=#40". Expressions read the current one of the nearest repeat as Item,
// that of the repeat around it as Outer, and its place as Item.Index. Item has no value for "?".
class ListReport : public TestReport
{
public:
    // " | " stands for the end of a line.
    explicit ListReport(const QString& text);

    // "a b / c d": the texts of each page.
    QString Pages();
};
