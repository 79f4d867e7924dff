#pragma once

#include "platform/text/ZnChar.h"

// The operators of the language, by their numbers.
enum class ExpressionOperator : int {
    None = 0,
    And = 1,
    Or = 2,
    Add = 3,
    Multiply = 4,
    Divide = 5,
    Subtract = 6,
    Equal = 7,
    NotEqual = 8,
    Less = 9,
    LessEqual = 10,
    Greater = 11,
    GreaterEqual = 12,
    Not = 13,
    Remainder = 14,
    BitAnd = 15,
    BitOr = 16,
    BitXor = 17,
    Complement = 18,
    Assign = 19,
    AddAssign = 20,
    SubtractAssign = 21,
    MultiplyAssign = 22,
    DivideAssign = 23,
    BitAndAssign = 24,
    BitOrAssign = 25,
};

// How a value goes into a variable: the assignment operators, counted from "=".
enum class AssignmentCode : int { Set = 0, Add = 1, Subtract = 2, Multiply = 3, Divide = 4, BitAnd = 5, BitOr = 6 };

constexpr bool IsComparison(ExpressionOperator op) { return op >= ExpressionOperator::Equal && op <= ExpressionOperator::GreaterEqual; }
constexpr bool IsAssignment(ExpressionOperator op) { return op >= ExpressionOperator::Assign && op <= ExpressionOperator::BitOrAssign; }
constexpr bool IsLogical(ExpressionOperator op)
{
    return op == ExpressionOperator::And || op == ExpressionOperator::Or || op == ExpressionOperator::Not;
}
constexpr AssignmentCode GetAssignmentCode(ExpressionOperator op)
{
    return static_cast<AssignmentCode>(static_cast<int>(op) - static_cast<int>(ExpressionOperator::Assign));
}

struct OperatorEntry
{
    // One or two characters.
    ZnChar text[4];
    ExpressionOperator code;
};

// The entry of an assignment operator, by which an assignment is written as text again.
const OperatorEntry& GetOperatorEntry(AssignmentCode code);

// The operator at the text's start, two characters before one; null when there is none.
const OperatorEntry* FindOperator(const ZnChar* text);

// One of "+-*/&|": a cell for numbers accepts simple arithmetic while it is typed.
constexpr bool IsOperatorChar(ZnChar character)
{
    return character == '+' || character == '-' || character == '*' || character == '/' || character == '&' || character == '|';
}
