#pragma once

#include "platform/text/ZnChar.h"

// The operators of the language. The functions below and the table in ExpressionOperator.cpp rely on this order.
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

// The kinds of assignment, in the same order as the assignment operators above.
enum class AssignmentCode : int { Set = 0, Add = 1, Subtract = 2, Multiply = 3, Divide = 4, BitAnd = 5, BitOr = 6 };

constexpr bool IsComparison(ExpressionOperator op)
{
    return op >= ExpressionOperator::Equal && op <= ExpressionOperator::GreaterEqual;
}
constexpr bool IsAssignment(ExpressionOperator op)
{
    return op >= ExpressionOperator::Assign && op <= ExpressionOperator::BitOrAssign;
}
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
    // The operator's one or two characters, terminated.
    ZnChar text[4];
    ExpressionOperator code;
};

// Returns the entry of an assignment operator, for writing an assignment as text.
const OperatorEntry& GetOperatorEntry(AssignmentCode code);

// Returns the longest operator with which the text begins; null when there is none.
const OperatorEntry* FindOperator(const ZnChar* text);

// True for the operators that a cell for numbers accepts while the user types.
constexpr bool IsOperatorChar(ZnChar character)
{
    return character == '+' || character == '-' || character == '*' || character == '/' || character == '&'
           || character == '|';
}
