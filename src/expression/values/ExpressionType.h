#pragma once

#include "platform/text/ZnChar.h"

// The types of the expression language. Keep the numbers: they index the tables in ExpressionType.cpp and decide how
// values of different types sort.
enum class ExpressionType : int {
    None = 0,
    // Stored as an int, in which any value but 0 is true.
    Bool = 1,
    Byte = 2,
    Short = 3,
    UShort = 4,
    Long = 5,
    ULong = 6,
    Int64 = 7,
    UInt64 = 8,
    // A placeholder that has a row and a column in the table of CombineValueTypes. No variable has this type.
    Unstored = 9,
    Float = 10,
    Double = 11,
    Fraction = 12,
    Currency = 13,
    String = 14,
    Date = 15,
    Bytes = 16,
    // These hold addresses: Pointer that of any object, and Object that of a CExpressionTypedRoot. OtherObject is a
    // separate kind of address, which an Object can't be stored in.
    Pointer = 17,
    Object = 18,
    OtherObject = 19,
};

constexpr bool IsWholeNumber(ExpressionType type)
{
    return type >= ExpressionType::Bool && type <= ExpressionType::UInt64;
}
constexpr bool IsNumber(ExpressionType type)
{
    return type >= ExpressionType::Bool && type <= ExpressionType::Currency;
}
constexpr bool IsReference(ExpressionType type)
{
    return type >= ExpressionType::Pointer && type <= ExpressionType::OtherObject;
}

// Returns the type to which two operands are converted, or None when there is none. The order matters: with more
// operands, pass the result so far as left. A number that is no ExpressionType counts as None.
ExpressionType CombineValueTypes(ExpressionType left, ExpressionType right);

// Returns the name that TypeOf shows, such as "Long" or "String"; "Unknown" for a type that no value has.
const ZnChar* GetTypeName(ExpressionType type);
