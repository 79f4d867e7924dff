#pragma once

#include "expression/nodes/CExpressionBindingList.h"

#include <map>

class CExpressionMap;

// The values of variables before a trial; RefreshAll puts them back.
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
    // Expressions that were bound to the former value keep it.
    void ResetValue(bool asArray);
    void SaveInto(CPrintVariableSnapshot& snapshot) const;

private:
    QCString m_name;
    CReferencePtr<CExpressionBasic> m_scalar;
    CReferencePtr<CExpressionMap> m_array;
};

class CPrintObjectVariables
{
public:
    // Nothing when the name is there.
    void Add(const QCString& name);
    // Null when there is none.
    CPrintObjectVariable* Find(const QString& name);
    void SaveInto(CPrintVariableSnapshot& snapshot) const;

private:
    std::map<QString, CPrintObjectVariable> m_variables;
};
