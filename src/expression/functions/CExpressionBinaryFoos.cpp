#include "expression/functions/CExpressionBinaryFoos.h"

const CExpressionBinaryFoos& CExpressionBinaryFoos::GetBuiltins()
{
    static const CExpressionBinaryFoos builtins = [] {
        CExpressionBinaryFoos functions;
        RegisterTextFunctions(functions);
        RegisterNumberFunctions(functions);
        RegisterDateFunctions(functions);
        RegisterValueFunctions(functions);
        RegisterRememberingFunctions(functions);
        RegisterSystemFunctions(functions);
        return functions;
    }();
    return builtins;
}

CReferencePtr<CExpressionFoo> CExpressionBinaryFoos::CreateCall(const QString& name) const
{
    const Factory factory = m_factories.value(name);
    return factory ? factory() : nullptr;
}
