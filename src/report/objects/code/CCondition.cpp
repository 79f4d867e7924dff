#include "report/objects/code/CCondition.h"

#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/definitions/expressions/CDefinitionSource.h"
#include "report/definitions/reader/CDefinitionError.h"
#include "report/objects/base/CPrintParentInfo.h"

#include <QRegularExpression>
#include <QScopedValueRollback>

void CCondition::Assign(const QCString& text, CPrintDocumentFile* document, CPrintObject* owner, int line)
{
    *this = {};
    m_text = text;
    m_document = document;
    m_owner = owner;
    m_line = line;
}

void CCondition::Compile(int contextCode)
{
    if (m_compiled || m_text.isEmpty() || !m_document)
        return;
    m_compiled = true;

    CPrintParentInfo& query = m_document->GetParentInfo();
    const QScopedValueRollback<CPrintParentInfo> withCode(query,
        {contextCode, query.flags | CPrintParentInfo::HasValue});
    CDefinitionSource source(m_document, m_owner, m_line, CDefinitionSource::LateCondition);
    m_expression = m_document->CreateExpressionFromText(m_text, source);

    // A variable has no type before it has a value.
    const ExpressionType type = m_expression ? m_expression->GetResultType() : ExpressionType::None;
    const bool namesUnknownObject = !m_expression && source.flags & CDefinitionSource::NamesUnknownObject;
    if (namesUnknownObject || (type != ExpressionType::Bool && type != ExpressionType::None)) {
        const QString pattern = QCoreApplication::translate("CCondition", "Invalid condition %s");
        m_document->ReportError(FillInMessage(pattern, {m_text}), m_line);
        m_expression = nullptr;
    }
}

bool CCondition::Holds(int contextCode)
{
    Compile(contextCode);
    int holds = 0;
    return !m_expression || (m_expression->EvaluateAs({ExpressionType::Bool, &holds}) && holds);
}

bool CCondition::MentionsIndex() const
{
    static const QRegularExpression index(QStringLiteral(R"(\.Index([ \t<>=.]|$))"));
    if (!m_mentionsIndex)
        m_mentionsIndex = m_text.contains(index);
    return *m_mentionsIndex;
}
