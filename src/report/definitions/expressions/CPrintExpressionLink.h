#pragma once

#include "expression/nodes/CExpression.h"

class CPrintObject;
class CPrintTextField;

// Nodes that name a part of the report. None owns what it names; that lives as long as the
// tree of print objects.

// Yields a print object; it has no value while the object is null.
class CPrintExpressionLinkBase : public CExpression
{
public:
    explicit CPrintExpressionLinkBase(CPrintObject* object) : m_object(object) {}

    CPrintObject* GetObject() const { return m_object; }
    void SetObject(CPrintObject* object) { m_object = object; }

    ExpressionType GetResultType() const override { return ExpressionType::Object; }
    bool Evaluate(const CTypedValuePtr& target) override;

private:
    CPrintObject* m_object;
};

// The node for Object(Name). If no object has the name yet, the document fills it in later.
class CPrintExpressionLink : public CPrintExpressionLinkBase
{
public:
    explicit CPrintExpressionLink(QCString name) : CPrintExpressionLinkBase(nullptr), m_name(std::move(name)) {}

    const QCString& GetName() const { return m_name; }

private:
    QCString m_name;
};

// The node for Field(Name). It yields a text field, once the document has filled that in.
class CPrintExpressionFieldLink : public CExpression
{
public:
    explicit CPrintExpressionFieldLink(QCString name) : m_name(std::move(name)) {}

    const QCString& GetName() const { return m_name; }
    CPrintTextField* GetField() const { return m_field; }
    void SetField(CPrintTextField* field) { m_field = field; }

    ExpressionType GetResultType() const override { return ExpressionType::Object; }
    bool Evaluate(const CTypedValuePtr& target) override;

private:
    QCString m_name;
    CPrintTextField* m_field = nullptr;
};

// The node for Field(Name).Value. A field that depends on its own value has no value.
class CPrintExpressionField : public CExpression
{
public:
    explicit CPrintExpressionField(CReferencePtr<CPrintExpressionFieldLink> link) : m_link(std::move(link)) {}

    ExpressionType GetResultType() const override;
    bool Evaluate(const CTypedValuePtr& target) override;

private:
    // Returns null while the link is unresolved, and while this node is already evaluating the field.
    CPrintTextField* GetIdleField() const { return m_isAsking ? nullptr : m_link->GetField(); }

    CReferencePtr<CPrintExpressionFieldLink> m_link;
    mutable bool m_isAsking = false;
};
