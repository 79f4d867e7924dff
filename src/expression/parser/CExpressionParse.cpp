#include "expression/parser/CExpressionParse.h"

#include "base/text/WhiteSpace.h"

#include <QCoreApplication>

CExpressionHolder CExpressionParse::ParseExpression(const ZnChar** position)
{
    if (m_depth == 0) {
        m_nodes = 0;
        m_isTooLarge = false;
    }
    m_isTooLarge = m_isTooLarge || m_depth == MaxDepth;
    if (m_isTooLarge)
        return {};
    const ZnChar* at = *position;
    ++m_depth;
    CExpressionHolder expression = ParseOperators(&at);
    --m_depth;
    // When the whole expression is too large, the part that did fit must not be returned as a result.
    if (m_isTooLarge || !expression)
        return {};
    *position = at;
    return expression;
}

bool CExpressionParse::CountNode()
{
    m_isTooLarge = m_isTooLarge || ++m_nodes > MaxNodes;
    return !m_isTooLarge;
}

CExpressionHolder CExpressionParse::ParseText(const ZnChar** position, bool complete)
{
    if (m_sourceText.isEmpty())
        m_sourceText = QCString(*position);
    CExpressionHolder expression = ParseExpression(position);
    if (!complete)
        return expression;
    const ZnChar next = SkipAsciiSpaces(position);
    return next == 0 || next == ';' ? expression : nullptr;
}

CReferencePtr<CExpressionSource> CExpressionParse::ParseSource(const ZnChar** position, bool complete)
{
    const ZnChar* const start = *position;
    if (const CExpressionHolder expression = ParseText(position, complete))
        return new CExpressionSource(expression, QCString(start, static_cast<int>(*position - start)));
    if (!(m_flags & (HasUnknownName | Quiet))) {
        AppendError(QCoreApplication::translate("QObject", "Ongeldige uitdrukking:") + m_sourceText);
        FlushErrors();
    }
    return {};
}

CReferencePtr<CExpressionSource> CExpressionParse::ParseSource(const QCString& text, bool complete)
{
    const ZnChar* position = text.GetWideBuffer();
    return ParseSource(&position, complete);
}

void CExpressionParse::AppendError(const QCString& text)
{
    if (!m_errors.isEmpty())
        m_errors += '\n';
    m_errors += text;
}

void CExpressionParse::FlushErrors()
{
    if (!m_errors.isEmpty())
        IgnoreText(std::exchange(m_errors, QCString()));
}
