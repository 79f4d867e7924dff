#pragma once

#include "expression/nodes/CExpressionSource.h"
#include "report/definitions/expressions/CDefinitionSource.h"

// An expression that can't be parsed where it stands, because it names what is defined
// later. It is parsed when its value or type is first asked for, on whichever thread lays
// out, and again as long as a print object that it names is missing. Until then it has
// neither. The document and the object outlive every evaluation.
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

// The same with its text at hand.
class CPrintDelayedSourceExpression : public CExpressionSource
{
public:
    CPrintDelayedSourceExpression(CPrintDocumentFile* document, const QCString& text, CPrintObject* object, int line)
        : CExpressionSource(new CPrintDelayedExpression(document, text, line, object), text)
    {
    }
};
