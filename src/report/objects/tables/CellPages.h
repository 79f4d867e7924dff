#pragma once

#include "report/objects/tables/CPrintCellContent.h"

#include <vector>

class CPrintObject;

// The pages inside cells.

// Takes the object and all below it back to before their first layout, in the current repetition.
void RestartLayout(CPrintObject& object);

// It needs no further page.
bool IsThrough(CPrintObject& object, CPrintOutput& output);

// Lays the objects out, from where they stand, on a new page of the request's room, which the
// content takes and its value paints. True when one of them took room with something new.
bool FormatCellPage(const std::vector<CPrintObject*>& objects, const CPrintCellRequest& request, CPrintCellContent& content);

// Paints a cell's page at the corner of the cell. Cut: not beyond its edges.
int PaintCellContent(const CCellDrawContext& cell, const CPrintPage& page, bool cut);
