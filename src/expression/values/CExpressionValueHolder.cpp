#include "expression/values/CExpressionValueHolder.h"

CExpressionValueHolder CExpressionValueHolder::CreateForType(ExpressionType type)
{
    CExpressionValueHolder holder;
    VisitValueType(type, [&holder](auto constant) {
        using Value = ValueOf<decltype(constant)>;
        constexpr ExpressionType valueType = decltype(constant)::value;
        if constexpr (valueType == ExpressionType::String)
            holder.m_value = std::make_unique<CExpressionValueString>();
        else if constexpr (valueType == ExpressionType::Currency)
            holder.m_value = std::make_unique<CExpressionValueType<CCurrency, valueType>>(CCurrency(CCurrency::Null));
        else if constexpr (!IsReference(valueType))
            holder.m_value = std::make_unique<CExpressionValueType<Value, valueType>>();
        return true;
    });
    return holder;
}
