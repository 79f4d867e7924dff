#include "report/objects/code/CPrintObjectVariables.h"

#include "expression/nodes/CExpressionMap.h"

CPrintObjectVariable::CPrintObjectVariable(QCString name) : m_name(std::move(name)) {}

CPrintObjectVariable::CPrintObjectVariable(CPrintObjectVariable&& other) noexcept = default;
CPrintObjectVariable::~CPrintObjectVariable() = default;

CExpressionBasic* CPrintObjectVariable::GetScalar(bool create)
{
    if (!m_scalar && create)
        ResetValue(false);
    return m_scalar.get();
}

CExpressionMap* CPrintObjectVariable::GetArray(bool create)
{
    if (!m_array && create)
        ResetValue(true);
    return m_array.get();
}

void CPrintObjectVariable::ResetValue(bool asArray)
{
    if (asArray)
        m_array = new CExpressionMap;
    else
        m_scalar = new CExpressionBasic;
}

void CPrintObjectVariable::SaveInto(CPrintVariableSnapshot& snapshot) const
{
    if (m_scalar)
        m_scalar->Visit(snapshot);
    if (m_array) {
        m_array->Visit(snapshot);
        snapshot.AppendMap(m_array);
    }
}

void CPrintObjectVariables::Add(const QCString& name)
{
    m_variables.try_emplace(name, name);
}

CPrintObjectVariable* CPrintObjectVariables::Find(const QString& name)
{
    const auto found = m_variables.find(name);
    return found == m_variables.end() ? nullptr : &found->second;
}

void CPrintObjectVariables::SaveInto(CPrintVariableSnapshot& snapshot) const
{
    for (const auto& [name, variable] : m_variables)
        variable.SaveInto(snapshot);
}
