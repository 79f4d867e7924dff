#pragma once

#include "expression/functions/CExpressionFoo.h"

#include <QHash>

// The built-in functions by name. Names count letter for letter.
class CExpressionBinaryFoos
{
public:
    using Factory = CReferencePtr<CExpressionFoo> (*)();

    // All built-ins. Made on first use, from whatever thread, and only read afterwards.
    static const CExpressionBinaryFoos& GetBuiltins();

    // Replaces a function of that name.
    void RegisterBuiltin(const QString& name, Factory factory) { m_factories.insert(name, factory); }

    int GetCount() const { return m_factories.size(); }
    // A call without arguments yet; null for an unknown name.
    CReferencePtr<CExpressionFoo> CreateCall(const QString& name) const;

private:
    QHash<QString, Factory> m_factories;
};

// The factory of a function class and its result type, None when it computes that itself.
template<class Function, ExpressionType type> CReferencePtr<CExpressionFoo> CreateFunction() { return new Function(type); }

void RegisterTextFunctions(CExpressionBinaryFoos& functions);
void RegisterNumberFunctions(CExpressionBinaryFoos& functions);
void RegisterDateFunctions(CExpressionBinaryFoos& functions);
void RegisterValueFunctions(CExpressionBinaryFoos& functions);
void RegisterRememberingFunctions(CExpressionBinaryFoos& functions);
void RegisterSystemFunctions(CExpressionBinaryFoos& functions);
