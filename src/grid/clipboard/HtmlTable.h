#pragma once

#include "base/strings/QCString.h"
#include "grid/axes/GridIndexes.h"

#include <vector>

struct CHtmlTableCell
{
    // The place counts from the table's top left corner, including the rows of its head.
    CGridCell place;
    QString text;
    bool isInHead = false;
};

// Returns the td elements that hold text, in their order, as far as the HTML can be read.
std::vector<CHtmlTableCell> ReadHtmlTable(const QCString& html);
