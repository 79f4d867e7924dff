#pragma once

#include "expression/values/CExpressionVariant.h"

// Reads the number at a position, a literal of the language, and moves the position behind
// it. Without a number the value has no type.
//
// The decimal separator may be a space: then all of the text shows which of "." and ","
// it is. An expected type that literals can have is the type of the value; else the
// number's own form decides: Long, ULong (hexadecimal), Double or Fraction.
CExpressionVariant ReadNumberLiteral(const ZnChar** position, ZnChar decimalSeparator, ExpressionType expectedType);
