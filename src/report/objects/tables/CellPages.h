#pragma once

#include "report/objects/tables/CPrintCellContent.h"

#include <vector>

class CPrintObject;

// A cell with objects lays them out on a CPrintPage of its own. These functions fill and paint such pages.

// Takes the object and all below it back to before their first layout, in the current repetition.
void RestartLayout(CPrintObject& object);

// Lays the objects out, going on from their states, on a new page of the size of the request's room. The content
// receives the page. Returns true when an object took room with something new.
bool FormatCellPage(const std::vector<CPrintObject*>& objects, const CPrintCellRequest& request,
    CPrintCellContent& content);

// Paints a cell's page at the corner of the cell. With cut, it is clipped to the cell's edges. The result has no
// meaning; a CCellValue::PaintFunction has to return one.
int PaintCellContent(const CCellDrawContext& cell, const CPrintPage& page, bool cut);
