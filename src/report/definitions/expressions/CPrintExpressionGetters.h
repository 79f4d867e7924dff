#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "expression/nodes/CExpression.h"

#include <functional>

// Nodes that read a value from an object of the program whenever they are evaluated.

// The base of nodes that read from a subject, which is an object that another expression yields.
class CPrintExpressionBase : public CExpression
{
public:
    explicit CPrintExpressionBase(CExpressionHolder subject) : m_subject(std::move(subject)) {}

protected:
    const CExpressionHolder& GetSubject() const { return m_subject; }
    // Returns null when the subject has no value, or is an object of another class.
    template<class Object> Object* EvaluateSubject() const
    {
        CExpressionTypedRoot* object = nullptr;
        return m_subject->EvaluateAs(&object) ? dynamic_cast<Object*>(object) : nullptr;
    }

private:
    CExpressionHolder m_subject;
};

// Reads a member of the subject; it has no value when the subject has none.
template<class Object, ExpressionType type> class CPrintExpressionFooExpr : public CPrintExpressionBase
{
public:
    using Value = typename StorageOf<type>::Type;
    using Getter = std::function<Value(Object&)>;

    CPrintExpressionFooExpr(CExpressionHolder subject, Getter getter)
        : CPrintExpressionBase(std::move(subject)), m_getter(std::move(getter))
    {
    }

    ExpressionType GetResultType() const override { return type; }
    bool Evaluate(const CTypedValuePtr& target) override
    {
        Object* const object = EvaluateSubject<Object>();
        if (!object)
            return false;
        Value value = m_getter(*object);
        return target.SetFromValue({type, &value});
    }

private:
    Getter m_getter;
};

// Reads a member of one fixed object, which must outlive every evaluation. It has no value when the object is null.
template<class Object, ExpressionType type> class CPrintExpressionGlobal : public CExpression
{
public:
    using Value = typename StorageOf<type>::Type;
    using Getter = std::function<Value(Object&)>;

    CPrintExpressionGlobal(Object* object, Getter getter) : m_object(object), m_getter(std::move(getter)) {}

    ExpressionType GetResultType() const override { return type; }
    bool Evaluate(const CTypedValuePtr& target) override
    {
        if (!m_object)
            return false;
        Value value = m_getter(*m_object);
        return target.SetFromValue({type, &value});
    }

private:
    Object* m_object;
    Getter m_getter;
};
