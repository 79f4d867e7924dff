#pragma once

#include "base/core/CReferenceObject.h"
#include "base/strings/CGuid.h"
#include "expression/nodes/ExpressionOperator.h"
#include "expression/values/CExpressionVariant.h"

#include <limits>

class CExpression;
class CExpressionBindingList;

// Whom a node tells what happens to it.
class CExpressionOwner : public CReferenceObject
{
public:
    virtual int Notify(int code, CExpression* node) = 0;
};

// A node of an expression: a value, a variable, an operator or a call. Nodes are counted;
// hold them in a CExpressionHolder. A tree is evaluated by one thread at a time.
//
// A host's own node overrides GetResultType and Evaluate. A node whose type depends on its
// operands overrides EvaluateInto instead and lets Evaluate call EvaluateAs. Either way one
// operation on a node calls no more than one operation on each operand: asking an operand
// for its type and its value doubles the work with every level of a nested expression.
class CExpression : public CReferenceObject
{
public:
    static constexpr int NoObjectKind = std::numeric_limits<int>::min();

    // The value in a type of the caller's choice. False means no value, and then the
    // variable stays as it was.
    bool EvaluateAs(const CTypedValuePtr& target);

    // Writes the value; the target has the result type. False means no value, whatever the
    // target then holds.
    virtual bool Evaluate(const CTypedValuePtr& target);
    // None when there is no value, or when only the evaluation settles the type.
    virtual ExpressionType GetResultType() const { return ExpressionType::None; }
    // Makes value one of the result type, also when the answer is false, and evaluates.
    virtual bool EvaluateInto(CExpressionScratchValue& value);

    // Stores the value of source into what this node names.
    virtual bool AssignFrom(CExpression& source, AssignmentCode code);
    // Notes the present value of every variable that an evaluation would assign.
    virtual void Visit(CExpressionBindingList& list);

    // Whether the node declares this value as one not to be printed.
    virtual bool IsSuppressedValue(const CTypedValuePtr& value) const;
    virtual bool IsMap() const { return false; }

    // What nodes that read an object answer: the kind of their result, the object, and
    // whether there is a current object of a kind, looked up again.
    virtual int GetObjectKind() const { return NoObjectKind; }
    virtual CReferenceObject* GetBoundObject() const { return nullptr; }
    virtual CExpressionTypedRoot* LookupCurrentObject(int kind, int number);
    virtual bool LookupCurrentAddress(int kind, int number);

    virtual CGuid GetClassGuid() const;

    // The owner's answer, 0 without one. The node is this one unless another is given.
    virtual int NotifyOwner(int code, CExpression* node = nullptr);
    void SetOwner(CReferencePtr<CExpressionOwner> owner) { m_owner = std::move(owner); }
    // Variables take it over with an object, which may live no longer than its owner.
    virtual CReferencePtr<CExpressionOwner> GetOwner() const { return m_owner; }
    // The owner of the object that the last evaluation gave. Unlike GetOwner it evaluates nothing.
    virtual CReferencePtr<CExpressionOwner> GetOwnerOfLastValue() const { return GetOwner(); }

private:
    CReferencePtr<CExpressionOwner> m_owner;
};

using CExpressionHolder = CReferencePtr<CExpression>;
