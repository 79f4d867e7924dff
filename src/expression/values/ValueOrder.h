#pragma once

#include "base/strings/QCString.h"
#include "expression/values/CFraction.h"

#include <cmath>
#include <type_traits>

// The order in which values are sorted and kept in sets. Unlike the language's operators, it gives every value a place:
// NaN comes last, a null fraction first, null money last, and dates that aren't valid first. Texts compare by their
// character codes.
template<class T> bool IsValueLess(const T& a, const T& b)
{
    if constexpr (std::is_floating_point_v<T>)
        return a < b || (std::isnan(b) && !std::isnan(a));
    else if constexpr (std::is_same_v<T, CFraction>)
        return a.IsNull() || b.IsNull() ? a.IsNull() && !b.IsNull() : a < b;
    else
        return a < b;
}

// Compares texts with runs of digits taken as numbers, so that "a9" comes before "a10".
bool IsTextLessNatural(const QString& a, const QString& b);
