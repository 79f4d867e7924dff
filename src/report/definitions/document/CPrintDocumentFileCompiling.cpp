#include "report/definitions/document/CPrintDocumentFile.h"

#include "base/text/NumberText.h"
#include "report/definitions/expressions/CDefinitionSource.h"
#include "report/definitions/expressions/CPrintExpressionParse.h"
#include "report/objects/base/CPrintObject.h"
#include "report/objects/collections/CPrintCollectionEnumParam.h"
#include "report/output/text/CPrintTextField.h"

#include <QCoreApplication>

namespace {

struct CSortKeyText
{
    QString text;
    SortDirection direction = SortDirection::Ascending;
};

// Commas and blanks separate only where they stand outside parentheses and quotes.
std::vector<CSortKeyText> SplitSortKeys(const QString& text)
{
    static const CKeywordTable<SortDirection> directions{{"ASC", SortDirection::Ascending},
        {"DESC", SortDirection::Descending}, {"ASC_NUMERIC", SortDirection::AscendingNumeric},
        {"DESC_NUMERIC", SortDirection::DescendingNumeric}};

    std::vector<CSortKeyText> keys;
    QStringList words{QString()};
    const auto endKey = [&] {
        CSortKeyText key;
        words.removeAll(QString());
        if (words.size() > 1 && directions.Read(words.last(), key.direction))
            words.removeLast();
        key.text = std::exchange(words, {QString()}).join(QString());
        if (!key.text.isEmpty())
            keys.push_back(key);
    };

    int depth = 0;
    bool isQuoted = false;
    for (const QChar character : text) {
        if (character == '"')
            isQuoted = !isQuoted;
        else if (!isQuoted)
            depth = std::max(0, depth + (character == '(') - (character == ')'));

        const bool isOutside = depth == 0 && !isQuoted;
        if (isOutside && character == ';')
            break;
        if (isOutside && character == ',')
            endKey();
        else if (isOutside && character.isSpace())
            words += QString();
        else
            words.last() += character;
    }
    endKey();
    return keys;
}

} // namespace

CExpressionHolder CPrintDocumentFile::CreateExpression(const ZnChar** position, CDefinitionSource& source)
{
    source.SetDocument(this);
    return CPrintExpressionParse(source).ParseText(position);
}

CExpressionHolder CPrintDocumentFile::CreateExpressionFromText(const QString& text, CDefinitionSource& source)
{
    const ZnChar* position = ToZnChars(text);
    return CreateExpression(&position, source);
}

CExpressionHolder CPrintDocumentFile::ParseIdentifier(const ZnChar**, CDefinitionSource&)
{
    return nullptr;
}

std::unique_ptr<CPrintTextField> CPrintDocumentFile::CreateTextField(const CExpressionHolder& expression,
    unsigned statistic)
{
    return CreateExpressionField(expression, statistic);
}

// Null when the statement names an object that doesn't exist.
CPrintObject* CPrintDocumentFile::FindOwner(const CVariable& variable, CPrintObject& defaultContext) const
{
    return variable.context.isEmpty() ? &defaultContext : FindVariableContext(variable.context);
}

void CPrintDocumentFile::DeclareVariables(const CVariables& variables, CPrintObject& defaultContext) const
{
    for (const CVariable& variable : variables) {
        // Where the name exists further out, existing definitions expect the object's own properties to read that one.
        CPrintObject* const owner = FindOwner(variable, defaultContext);
        if (owner && !defaultContext.HasVariable(variable.name))
            owner->AddVariable(variable.name);
    }
}

void CPrintDocumentFile::CompileVariables(const CVariables& variables, CPrintObject& defaultContext)
{
    for (const CVariable& variable : variables)
        CompileVariable(variable, defaultContext);
}

void CPrintDocumentFile::CompileVariable(const CVariable& variable, CPrintObject& defaultContext)
{
    CPrintObject* const context = FindOwner(variable, defaultContext);
    if (!context) {
        ReportError(QCoreApplication::translate("CPrintDocumentFile", "Ongekende context"), variable.line);
        return;
    }
    context->AddVariable(variable.name);

    QString assignment = variable.name + variable.index + ' ' + variable.assignment + ' ' + variable.value;
    if (!variable.context.isEmpty())
        assignment.prepend(QStringLiteral("Object(%1).").arg(variable.context));
    if (const CExpressionHolder expression =
            CDefinitionSource(this, &defaultContext, variable.line, CDefinitionSource::Declaration)
                .Compile(assignment)) {
        defaultContext.AddPhaseExpression(expression, variable.phase);
    } else {
        const QString pattern = QCoreApplication::translate("CPrintDocumentFile", "Ongeldig voorwaarde: %s");
        ReportError(FillInMessage(pattern, {variable.value}), variable.line);
    }
}

void CPrintDocumentFile::ParseSortOrder(const QString& text, CPrintObject* object, CPrintSortDescriptor& order,
    int line)
{
    if (!object)
        return;
    order.Bind(object);
    for (const CSortKeyText& key : SplitSortKeys(text)) {
        if (const CExpressionHolder expression =
                CDefinitionSource(this, object, line, CDefinitionSource::SortOrder).Compile(key.text))
            order.AddKey(expression, key.direction);
    }
}

bool CPrintDocumentFile::ReadJoinKind(const QString& word, int& kind) const
{
    constexpr int LastKind = 3;
    if (m_joinWords.Read(word, kind))
        return true;
    const ZnChar* end = nullptr;
    kind = WideToLong(ToZnChars(word), &end);
    return !word.isEmpty() && !*end && kind >= 0 && kind <= LastKind;
}
