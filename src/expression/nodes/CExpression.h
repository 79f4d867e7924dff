#pragma once

#include "base/core/CReferenceObject.h"
#include "base/strings/CGuid.h"
#include "expression/nodes/ExpressionOperator.h"
#include "expression/values/CExpressionVariant.h"

#include <limits>

class CExpression;
class CExpressionBindingList;

// The object that a node belongs to, and that receives the node's notifications.
class CExpressionOwner : public CReferenceObject
{
public:
    virtual int Notify(int code, CExpression* node) = 0;
};

// A node of an expression tree: a value, a variable, an operator or a call. Nodes are reference-counted, so hold them
// in a CExpressionHolder. Only one thread at a time may evaluate a tree.
//
// A host, that is, code that embeds the language such as the report engine, adds nodes of its own by overriding
// GetResultType and Evaluate. A node whose type depends on its operands overrides EvaluateInto instead and lets
// Evaluate call EvaluateAs. Each operation on a node should call at most one operation on each operand: asking an
// operand for both its type and its value doubles the work with every level of nesting.
class CExpression : public CReferenceObject
{
public:
    static constexpr int NoObjectKind = std::numeric_limits<int>::min();

    // Evaluates the node and converts the result to the target's type. Returns false and leaves the target unchanged
    // when there is no value.
    bool EvaluateAs(const CTypedValuePtr& target);

    // Evaluates the node into a target that has the result type. False means that there is no value, and the target's
    // content is then undefined.
    virtual bool Evaluate(const CTypedValuePtr& target);
    // Returns None when the node has no value, or when its type is known only after evaluation.
    virtual ExpressionType GetResultType() const { return ExpressionType::None; }
    // Evaluates the node in its own type. value gets that type even when the result is false.
    virtual bool EvaluateInto(CExpressionScratchValue& value);

    // Stores the value of source into what this node names.
    virtual bool AssignFrom(CExpression& source, AssignmentCode code);
    // Records in the list the current value of every variable that evaluating this node would assign.
    virtual void Visit(CExpressionBindingList& list);

    // True when this value of the node should be left out of a printed report.
    virtual bool IsSuppressedValue(const CTypedValuePtr& value) const;
    virtual bool IsMap() const { return false; }

    // Nodes that read an object override these. They give the kind of the result and the object that the node is bound
    // to, and look up anew the current object of a kind.
    virtual int GetObjectKind() const { return NoObjectKind; }
    virtual CReferenceObject* GetBoundObject() const { return nullptr; }
    virtual CExpressionTypedRoot* LookupCurrentObject(int kind, int number);
    virtual bool LookupCurrentAddress(int kind, int number);

    virtual CGuid GetClassGuid() const;

    // Passes a notification about node, by default this one, to the owner. Returns the owner's answer, or 0 when there
    // is no owner.
    virtual int NotifyOwner(int code, CExpression* node = nullptr);
    void SetOwner(CReferencePtr<CExpressionOwner> owner) { m_owner = std::move(owner); }
    // A variable that is assigned an object also holds this owner, because the object lives no longer than its owner.
    virtual CReferencePtr<CExpressionOwner> GetOwner() const { return m_owner; }
    // The owner of the object that the last evaluation gave. Unlike GetOwner it evaluates nothing.
    virtual CReferencePtr<CExpressionOwner> GetOwnerOfLastValue() const { return GetOwner(); }

private:
    CReferencePtr<CExpressionOwner> m_owner;
};

using CExpressionHolder = CReferencePtr<CExpression>;
