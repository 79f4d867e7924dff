#pragma once

#include "base/strings/QCString.h"
#include "expression/values/CFraction.h"


#include <cmath>
#include <type_traits>

// The order in which values are sorted and kept in sets. It differs from the operators of
// the language where those leave values apart from all others: a number that is none (NaN)
// comes last, a null fraction first. Null money is the largest amount; dates that aren't
// valid come before all others; texts go by their characters.
template<class T> bool IsValueLess(const T& a, const T& b)
{
    if constexpr (std::is_floating_point_v<T>)
        return a < b || (std::isnan(b) && !std::isnan(a));
    else if constexpr (std::is_same_v<T, CFraction>)
        return a.IsNull() || b.IsNull() ? a.IsNull() && !b.IsNull() : a < b;
    else
        return a < b;
}

// Digits in texts count as the numbers that they write: "a9" comes before "a10".
bool IsTextLessNatural(const QString& a, const QString& b);
