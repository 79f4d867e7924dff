#pragma once

#include "expression/values/CExpressionValueBase.h"

#include <memory>

// Owns one CExpressionValueBase, or nothing.
class CExpressionValueHolder
{
public:
    // Creates the empty value of a type from Bool to Date. For any other type the holder stays empty.
    static CExpressionValueHolder CreateForType(ExpressionType type);

    void DeleteValue() { m_value.reset(); }

    explicit operator bool() const { return m_value != nullptr; }
    CExpressionValueBase* get() const { return m_value.get(); }
    CExpressionValueBase* operator->() const { return m_value.get(); }
    CExpressionValueBase& operator*() const { return *m_value; }

private:
    std::unique_ptr<CExpressionValueBase> m_value;
};
