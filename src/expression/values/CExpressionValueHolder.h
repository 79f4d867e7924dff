#pragma once

#include "expression/values/CExpressionValueBase.h"

#include <memory>

// Owns at most one value that sorts.
class CExpressionValueHolder
{
public:
    // The empty value of a type from Bool to Date; every other type leaves the holder empty.
    static CExpressionValueHolder CreateForType(ExpressionType type);

    void DeleteValue() { m_value.reset(); }

    explicit operator bool() const { return m_value != nullptr; }
    CExpressionValueBase* get() const { return m_value.get(); }
    CExpressionValueBase* operator->() const { return m_value.get(); }
    CExpressionValueBase& operator*() const { return *m_value; }

private:
    std::unique_ptr<CExpressionValueBase> m_value;
};
