#pragma once

#include <QChar>

class CCellValue;

// Whether the character may be typed into the cell.
bool AcceptsCharacter(const CCellValue& value, QChar character);
// Whether the cell's text has to be read into its value before it is stored.
bool NeedsParsing(const CCellValue& value);
