#include "expression/nodes/ExpressionOperator.h"

namespace {

constexpr OperatorEntry OperatorTable[] = {
    {u"&&", ExpressionOperator::And},
    {u"||", ExpressionOperator::Or},
    {u"+", ExpressionOperator::Add},
    {u"*", ExpressionOperator::Multiply},
    {u"/", ExpressionOperator::Divide},
    {u"-", ExpressionOperator::Subtract},
    {u"==", ExpressionOperator::Equal},
    {u"!=", ExpressionOperator::NotEqual},
    {u"<", ExpressionOperator::Less},
    {u"<=", ExpressionOperator::LessEqual},
    {u">", ExpressionOperator::Greater},
    {u">=", ExpressionOperator::GreaterEqual},
    {u"!", ExpressionOperator::Not},
    {u"%", ExpressionOperator::Remainder},
    {u"&", ExpressionOperator::BitAnd},
    {u"|", ExpressionOperator::BitOr},
    {u"^", ExpressionOperator::BitXor},
    {u"~", ExpressionOperator::Complement},
    {u"=", ExpressionOperator::Assign},
    {u"+=", ExpressionOperator::AddAssign},
    {u"-=", ExpressionOperator::SubtractAssign},
    {u"*=", ExpressionOperator::MultiplyAssign},
    {u"/=", ExpressionOperator::DivideAssign},
    {u"&=", ExpressionOperator::BitAndAssign},
    {u"|=", ExpressionOperator::BitOrAssign},
};

} // namespace

const OperatorEntry& GetOperatorEntry(AssignmentCode code)
{
    return OperatorTable[static_cast<int>(ExpressionOperator::Assign) - 1 + static_cast<int>(code)];
}

const OperatorEntry* FindOperator(const ZnChar* text)
{
    const OperatorEntry* single = nullptr;
    for (const OperatorEntry& entry : OperatorTable) {
        if (entry.text[0] != text[0])
            continue;
        if (!entry.text[1])
            single = &entry;
        else if (entry.text[1] == text[1])
            return &entry;
    }
    return single;
}
