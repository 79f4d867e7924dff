#pragma once

#include "base/strings/QCString.h"
#include "grid/axes/GridIndexes.h"

#include <vector>

struct CHtmlTableCell
{
    // From the table's top left corner; the rows of its head count.
    CGridCell place;
    QString text;
    bool isInHead = false;
};

// The td elements that hold text, in their order, as far as the HTML can be read.
std::vector<CHtmlTableCell> ReadHtmlTable(const QCString& html);
