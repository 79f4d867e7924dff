#include "expression/parser/CExpressionBasicParse.h"

#include "base/system/CModuleVersion.h"
#include "base/text/WhiteSpace.h"
#include "expression/nodes/CExpressionBasic.h"
#include "expression/parser/DatePattern.h"
#include "expression/parser/NumberLiteral.h"

namespace {

bool TakePrefix(const ZnChar** position, const ZnChar* prefix)
{
    const ZnChar* at = *position;
    for (; *prefix; ++prefix, ++at) {
        if (*at != *prefix)
            return false;
    }
    *position = at;
    return true;
}

// Returns the first day of the current quarter, with the current time of day.
COleDateTime StartOfQuarter()
{
    QDateTime moment = QDateTime::currentDateTime();
    const QDate today = moment.date();
    moment.setDate(QDate(today.year(), (today.month() - 1) / 3 * 3 + 1, 1));
    return moment;
}

} // namespace

CExpressionHolder CExpressionBasicParse::ParseIdentifier(const ZnChar** position,
    const CExpressionParseEnvironment* environment)
{
    if (CExpressionHolder call = CExpressionBinaryParse::ParseIdentifier(position, environment))
        return call;
    if (environment && environment->HasObject())
        return {};
    if (CExpressionHolder number = ParseNumber(position))
        return number;
    if (CExpressionHolder date = ParseDateLiteral(position))
        return date;
    return ParseWord(position);
}

CExpressionHolder CExpressionBasicParse::ParseNumber(const ZnChar** position)
{
    CExpressionVariant value = ReadNumberLiteral(position, m_decimalSeparator, m_expectedType);
    return value.GetType() == ExpressionType::None ? nullptr : new CExpressionBasic(std::move(value));
}

CExpressionHolder CExpressionBasicParse::ParseDateLiteral(const ZnChar** position)
{
    const ZnChar* at = *position;
    QDateTime date;
    if (ParseDateTimeByPattern(&date, &at, u"#yyyy/mm/dd hh:nn:ss#")) {
        *position = at;
        return new CExpressionBasic(COleDateTime(date));
    }
    if (TakePrefix(position, u"Now"))
        return new CExpressionBasic(COleDateTime::Now());
    if (TakePrefix(position, u"StartTrimester"))
        return new CExpressionBasic(StartOfQuarter());
    return {};
}

CExpressionHolder CExpressionBasicParse::ParseWord(const ZnChar** position)
{
    QCString word;
    const ZnChar* at = nullptr;
    if (!ReadStringLiteral(*position, word, &at, true))
        return {};
    *position = at;
    const bool isTrue = word == u"True" || word == u"Yes";
    if (isTrue || word == u"False" || word == u"No") {
        int flag = isTrue;
        return new CExpressionBasic(CTypedValuePtr(ExpressionType::Bool, &flag));
    }
    if (word == u"Null")
        return new CExpressionBasic(ExpressionType::Pointer);
    return new CExpressionBasic(word);
}

CExpressionHolder CExpressionBasicParse::LookupNamedNode(const ZnChar** position,
    const CExpressionParseEnvironment* environment)
{
    const ZnChar* at = *position;
    QCString name;
    if (QChar(SkipAsciiSpaces(&at)).isLetter() && ReadStringLiteral(at, name, &at, true)) {
        if (const CExpressionHolder node = m_namedNodes.value(name)) {
            *position = at;
            return node;
        }
    }
    return ParseIdentifier(position, environment);
}

CExpressionHolder CExpressionReadParse::ParseIdentifier(const ZnChar** position,
    const CExpressionParseEnvironment* environment)
{
    const ZnChar* at = *position;
    const bool isReference = TakeMark(&at, '&');
    QCString name;
    CModuleVersion version;
    if (ReadStringLiteral(at, name, &at, true) && name == u"ModuleVersion" && version.LoadOwnModule()) {
        const ZnChar* next = at;
        if (isReference ? TakeMark(&at, ';') : !TakeMark(&next, '(')) {
            *position = at;
            return new CExpressionBasic(version.GetFileVersion());
        }
    }
    return CExpressionBasicParse::ParseIdentifier(position, environment);
}
