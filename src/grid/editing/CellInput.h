#pragma once

#include <QChar>

class CCellValue;

// True when the character may be typed into the cell.
bool AcceptsCharacter(const CCellValue& value, QChar character);
// True when the cell's text has to be parsed into its value before it is stored.
bool NeedsParsing(const CCellValue& value);
