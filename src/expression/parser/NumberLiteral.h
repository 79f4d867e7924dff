#pragma once

#include "expression/values/CExpressionVariant.h"

// Reads the number literal at the position and moves the position behind it. When there is no number, the result has
// the type None.
//
// When decimalSeparator is a space, the text itself decides between "." and ",". The result has expectedType when
// literals can have that type. Otherwise the number's form decides: Long, ULong (hexadecimal), Double or Fraction.
CExpressionVariant ReadNumberLiteral(const ZnChar** position, ZnChar decimalSeparator, ExpressionType expectedType);
