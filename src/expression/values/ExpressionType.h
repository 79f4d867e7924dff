#pragma once

#include "platform/text/ZnChar.h"

// What a value of the expression language is. The numbers stand in report definitions'
// callers and order values of different types, so they never change.
enum class ExpressionType : int {
    None = 0,
    // An int; any value but 0 is true.
    Bool = 1,
    Byte = 2,
    Short = 3,
    UShort = 4,
    Long = 5,
    ULong = 6,
    Int64 = 7,
    UInt64 = 8,
    // Takes part in CombineValueTypes; no variable has it.
    Unstored = 9,
    Float = 10,
    Double = 11,
    Fraction = 12,
    Currency = 13,
    String = 14,
    Date = 15,
    Bytes = 16,
    // Addresses: any object, a CExpressionTypedRoot, and a second kind of object.
    Pointer = 17,
    Object = 18,
    OtherObject = 19,
};

constexpr bool IsWholeNumber(ExpressionType type) { return type >= ExpressionType::Bool && type <= ExpressionType::UInt64; }
constexpr bool IsNumber(ExpressionType type) { return type >= ExpressionType::Bool && type <= ExpressionType::Currency; }
constexpr bool IsReference(ExpressionType type) { return type >= ExpressionType::Pointer && type <= ExpressionType::OtherObject; }

// The type in which two operands meet, None when there is none. The order counts: several
// operands fold with the running result as left. Any number is taken as a type.
ExpressionType CombineValueTypes(ExpressionType left, ExpressionType right);

// "Long", "String", ...; "Unknown" for what no value has.
const ZnChar* GetTypeName(ExpressionType type);
