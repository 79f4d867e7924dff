#pragma once

#include "expression/nodes/CExpressionSource.h"
#include "report/definitions/expressions/CDefinitionSource.h"

// An expression that can't be parsed where it stands, because it names something that is defined later. It is parsed
// when its value or type is first asked for, on the thread that asks, and again each time while a print object that it
// names is missing. Until then it has no value and no type. The document and the object must outlive every evaluation.
class CPrintDelayedExpression : public CExpression
{
public:
    CPrintDelayedExpression(CPrintDocumentFile* document, QCString text, int line, CPrintObject* object);

    ExpressionType GetResultType() const override;
    bool Evaluate(const CTypedValuePtr& target) override { return EvaluateAs(target); }
    bool EvaluateInto(CExpressionScratchValue& value) override;
    void Visit(CExpressionBindingList& list) override;
    bool IsSuppressedValue(const CTypedValuePtr& value) const override;

private:
    CExpression* GetParsed() const;

    CDefinitionSource m_source;
    QCString m_text;
    mutable CExpressionHolder m_parsed;
    mutable bool m_isSettled = false;
};

// A delayed expression that also keeps its source text.
class CPrintDelayedSourceExpression : public CExpressionSource
{
public:
    CPrintDelayedSourceExpression(CPrintDocumentFile* document, const QCString& text, CPrintObject* object, int line)
        : CExpressionSource(new CPrintDelayedExpression(document, text, line, object), text)
    {
    }
};
