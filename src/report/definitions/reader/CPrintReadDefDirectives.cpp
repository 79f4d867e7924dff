#include "report/definitions/reader/CPrintReadDef.h"

#include "expression/parser/CExpressionBasicParse.h"

#include <algorithm>

void CPrintReadDef::RunDirective(const QString& line)
{
    // Directives are matched by their beginning, so #ifdef must be tested before #if.
    QString text;
    const auto is = [&](const char* word) {
        const QLatin1String directive(word);
        if (!line.startsWith(directive, Qt::CaseInsensitive))
            return false;
        text = line.mid(directive.size());
        return true;
    };

    if (is("#include")) {
        if (IsActive())
            Include(text.trimmed());
    } else if (is("#ifdef")) {
        OpenCondition([&] { return IsDefined(text); });
    } else if (is("#ifndef")) {
        OpenCondition([&] { return !IsDefined(text); });
    } else if (is("#elifdef")) {
        NextBranch([&] { return IsDefined(text); });
    } else if (is("#if")) {
        OpenCondition([&] { return IsTrue(text); });
    } else if (is("#elif")) {
        NextBranch([&] { return IsTrue(text); });
    } else if (is("#else")) {
        NextBranch([] { return true; });
    } else if (is("#endif")) {
        if (!m_ifLevels.empty())
            m_ifLevels.pop_back();
    } else if (is("#proc")) {
        ParseProc(text, CProcedure::Kind::Procedure);
    } else if (is("#function")) {
        ParseProc(text, CProcedure::Kind::Function);
    } else if (is("#call")) {
        if (IsActive() && !CallProc(text))
            EndInput();
    } else if (is("#define")) {
        if (IsActive())
            m_defines.Define(text);
    } else {
        ReportErrorText(tr("Unknown prepared procedure"));
    }
}

void CPrintReadDef::OpenCondition(const std::function<bool()>& test)
{
    m_ifLevels.push_back(IsActive() ? CIfLevel::Searching : CIfLevel::Done);
    NextBranch(test);
}

void CPrintReadDef::NextBranch(const std::function<bool()>& test)
{
    if (m_ifLevels.empty())
        return;
    if (m_ifLevels.back() != CIfLevel::Searching)
        m_ifLevels.back() = CIfLevel::Done;
    else if (test())
        m_ifLevels.back() = CIfLevel::Active;
}

bool CPrintReadDef::IsDefined(const QString& text) const
{
    return m_conditionSource && m_conditionSource->EvaluateCondition(text);
}

bool CPrintReadDef::IsTrue(const QString& expression)
{
    const ZnChar* position = ToZnChars(expression);
    const CExpressionHolder node = CExpressionReadParse().ParseText(&position, true);
    if (!node || node->GetResultType() != ExpressionType::Bool) {
        ReportErrorText(expression);
        return false;
    }
    int value = 0;
    return node->EvaluateAs({ExpressionType::Bool, &value}) && value != 0;
}

void CPrintReadDef::Include(const QString& name)
{
    if (!Spend(static_cast<qint64>(m_definitions.size())))
        return;
    const auto entry =
        std::find_if(m_definitions.begin(), m_definitions.end(), [&](const CPrintDocDefinitionPtr& each) {
            return each->title.midRef(0).trimmed().compare(name, Qt::CaseInsensitive) == 0;
        });
    if (entry == m_definitions.end())
        return;

    const auto isSameSection = [&](const CPrintDocDefinitionPtr& other) {
        return other && other->definitionNumber == (*entry)->definitionNumber;
    };
    if (isSameSection(m_currentDefinition)
        || std::any_of(m_definitionStack.begin(), m_definitionStack.end(), isSameSection)) {
        ReportErrorText(FillInMessage(tr("Infinite recursion in %s"), {name}));
        return;
    }

    PushInclude();
    if (!GotoDefinition(**entry))
        PopInclude();
    DropRestOfLine();
}
