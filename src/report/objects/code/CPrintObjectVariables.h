#pragma once

#include "expression/nodes/CExpressionBindingList.h"

#include <map>

class CExpressionMap;

// The saved values of some variables; RefreshAll assigns them to the variables again.
using CPrintVariableSnapshot = CExpressionBindingList;

// A variable of a definition. One name serves a plain value and an array, each made on first use.
class CPrintObjectVariable
{
public:
    explicit CPrintObjectVariable(QCString name);
    CPrintObjectVariable(CPrintObjectVariable&& other) noexcept;
    ~CPrintObjectVariable();

    const QCString& GetName() const { return m_name; }
    CExpressionBasic* GetScalar(bool create = true);
    CExpressionMap* GetArray(bool create = true);
    // Gives the variable a new, empty value. Expressions that were bound to the former value keep reading that one.
    void ResetValue(bool asArray);
    void SaveInto(CPrintVariableSnapshot& snapshot) const;

private:
    QCString m_name;
    CReferencePtr<CExpressionBasic> m_scalar;
    CReferencePtr<CExpressionMap> m_array;
};

// The variables that one print object declares, by name.
class CPrintObjectVariables
{
public:
    // Does nothing when a variable of this name exists.
    void Add(const QCString& name);
    // Returns null for an unknown name.
    CPrintObjectVariable* Find(const QString& name);
    void SaveInto(CPrintVariableSnapshot& snapshot) const;

private:
    std::map<QString, CPrintObjectVariable> m_variables;
};
