#include "report/definitions/expressions/CPrintDelayedExpression.h"

#include "report/definitions/document/CPrintDocumentFile.h"

CPrintDelayedExpression::CPrintDelayedExpression(CPrintDocumentFile* document, QCString text, int line,
    CPrintObject* object)
    : m_source(document, object, line, CDefinitionSource::Delayed), m_text(std::move(text))
{
}

CExpression* CPrintDelayedExpression::GetParsed() const
{
    CPrintDocumentFile* const document = m_source.document;
    if (m_isSettled || !document)
        return m_parsed.get();
    // Parsing may ask this very expression for its type, which must not start another parse.
    m_isSettled = true;
    CDefinitionSource source = m_source;
    const bool defers = document->DefersExpressions();
    document->SetDefersExpressions(false);
    m_parsed = document->CreateExpressionFromText(m_text, source);
    document->SetDefersExpressions(defers);
    m_isSettled = m_parsed || !(source.flags & CDefinitionSource::NamesUnknownObject);
    return m_parsed.get();
}

ExpressionType CPrintDelayedExpression::GetResultType() const
{
    const CExpression* const parsed = GetParsed();
    return parsed ? parsed->GetResultType() : ExpressionType::None;
}

bool CPrintDelayedExpression::EvaluateInto(CExpressionScratchValue& value)
{
    if (CExpression* const parsed = GetParsed())
        return parsed->EvaluateInto(value);
    value.Clear();
    return false;
}

void CPrintDelayedExpression::Visit(CExpressionBindingList& list)
{
    if (m_parsed)
        m_parsed->Visit(list);
}

bool CPrintDelayedExpression::IsSuppressedValue(const CTypedValuePtr& value) const
{
    return m_parsed && m_parsed->IsSuppressedValue(value);
}
