#pragma once

#include "expression/functions/CExpressionFoo.h"

#include <QHash>
#include <QStringList>

// The table of the built-in functions of the expression language ("Foo" stands for function). Names are case-sensitive.
class CExpressionBinaryFoos
{
public:
    using Factory = CReferencePtr<CExpressionFoo> (*)();

    // Returns the table with all built-ins. It is filled on first use and never changed afterwards, so any thread may
    // use it.
    static const CExpressionBinaryFoos& GetBuiltins();

    // Replaces any function that was registered under the same name.
    void RegisterBuiltin(const QString& name, Factory factory) { m_factories.insert(name, factory); }

    QStringList GetNames() const { return m_factories.keys(); }
    // Returns a new call node that has no arguments yet; null for an unknown name.
    CReferencePtr<CExpressionFoo> CreateCall(const QString& name) const;

private:
    QHash<QString, Factory> m_factories;
};

// The Factory for a function class. type is the function's result type, or None when the class works that out itself.
template<class Function, ExpressionType type> CReferencePtr<CExpressionFoo> CreateFunction()
{
    return new Function(type);
}

void RegisterTextFunctions(CExpressionBinaryFoos& functions);
void RegisterNumberFunctions(CExpressionBinaryFoos& functions);
void RegisterDateFunctions(CExpressionBinaryFoos& functions);
void RegisterValueFunctions(CExpressionBinaryFoos& functions);
void RegisterRememberingFunctions(CExpressionBinaryFoos& functions);
void RegisterSystemFunctions(CExpressionBinaryFoos& functions);
