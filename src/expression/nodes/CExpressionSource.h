#pragma once

#include "expression/nodes/CExpressionCopy.h"

// A parsed expression with the text that it was read from. It behaves as the expression.
class CExpressionSource : public CExpressionCopy
{
public:
    // The expression must not be null.
    CExpressionSource(CExpressionHolder expression, QCString text)
        : CExpressionCopy(std::move(expression)), m_text(std::move(text))
    {
    }

    const QCString& GetText() const { return m_text; }

    bool IsMap() const override { return GetExpression()->IsMap(); }
    int GetObjectKind() const override { return GetExpression()->GetObjectKind(); }
    CReferenceObject* GetBoundObject() const override { return GetExpression()->GetBoundObject(); }
    CExpressionTypedRoot* LookupCurrentObject(int kind, int number) override
    {
        return GetExpression()->LookupCurrentObject(kind, number);
    }
    bool LookupCurrentAddress(int kind, int number) override
    {
        return GetExpression()->LookupCurrentAddress(kind, number);
    }
    CGuid GetClassGuid() const override { return GetExpression()->GetClassGuid(); }
    int NotifyOwner(int code, CExpression* node = nullptr) override { return GetExpression()->NotifyOwner(code, node); }

private:
    QCString m_text;
};
