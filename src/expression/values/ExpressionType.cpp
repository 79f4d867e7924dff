#include "expression/values/ExpressionType.h"

#include <cstdint>

namespace {

constexpr int typeCount = 20;

// The common type of two operands, as ExpressionType numbers. The row is the left operand and the column the right one.
// clang-format off
constexpr std::uint8_t combined[typeCount][typeCount] = {
    { 0,  0,  0,  0,  0,  0,  0,  0,  0,  0,  0,  0,  0,  0, 14,  0,  0,  0,  0,  0},
    { 0,  1,  2,  3,  4,  5,  6,  7,  8,  9, 10, 11, 12, 12, 14,  0,  0,  0,  0,  0},
    { 0,  2,  2,  3,  4,  5,  6,  7,  8,  9, 10, 11, 12, 12, 14,  0,  0,  0,  0,  0},
    { 0,  3,  3,  3,  3,  5,  6,  7,  8,  9, 10, 11, 12, 13, 14,  3,  0,  0,  0,  0},
    { 0,  4,  4,  3,  4,  5,  6,  7,  8,  9, 10, 11, 12, 13, 14,  4,  0,  0,  0,  0},
    { 0,  5,  5,  5,  5,  5,  6,  7,  8,  9, 10, 11, 12, 13, 14,  5,  0,  0,  0,  0},
    { 0,  6,  6,  6,  6,  5,  6,  7,  8,  9, 10, 11, 12, 13, 14,  5,  0,  0,  0,  0},
    { 0,  7,  7,  7,  7,  7,  8,  7,  8,  9, 10, 11, 12, 13, 14,  7,  0,  0,  0,  0},
    { 0,  8,  8,  8,  8,  7,  8,  7,  8,  9, 10, 11, 12, 13, 14,  7,  0,  0,  0,  0},
    { 0,  9,  9,  9,  9,  9,  9,  9,  9,  9, 10, 11, 12, 13, 14,  9,  0,  0,  0,  0},
    { 0, 10, 10, 10, 10, 10, 10, 10, 10, 10, 10, 11, 10, 10, 14, 10,  0,  0,  0,  0},
    { 0, 11, 11, 11, 11, 11, 11, 11, 11, 11, 11, 11, 11, 11, 14, 11,  0,  0,  0,  0},
    { 0, 12, 12, 12, 12, 12, 12, 12, 12, 12, 11, 11, 12, 12, 14, 11,  0,  0,  0,  0},
    { 0, 13, 13, 13, 13, 13, 13, 13, 13, 13, 10, 11, 13, 13, 14, 11,  0,  0,  0,  0},
    { 0, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14,  0,  0,  0,  0},
    { 0, 11, 11, 11, 11, 15, 15, 15, 15, 11, 10, 11, 11, 11, 14, 15,  0,  0,  0,  0},
    { 0, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14,  0, 17, 17, 17, 17},
    { 0, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14,  0, 17, 17, 17, 17},
    { 0, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14,  0, 17, 17, 18, 17},
    { 0, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14, 14,  0, 17, 17, 17, 19},
};

constexpr const ZnChar* names[typeCount] = {
    u"Unknown", u"Bool", u"Byte", u"Short", u"UShort", u"Long", u"ULong", u"Int64", u"UInt64", u"Unknown",
    u"Float", u"Double", u"Fraction", u"Currency", u"String", u"Date", u"Bytes", u"Pointer", u"Pointer", u"Pointer",
};
// clang-format on

constexpr int IndexOf(ExpressionType type)
{
    const int code = static_cast<int>(type);
    return code >= 0 && code < typeCount ? code : 0;
}

} // namespace

ExpressionType CombineValueTypes(ExpressionType left, ExpressionType right)
{
    return static_cast<ExpressionType>(combined[IndexOf(left)][IndexOf(right)]);
}

const ZnChar* GetTypeName(ExpressionType type)
{
    return names[IndexOf(type)];
}
