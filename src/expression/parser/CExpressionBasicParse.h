#pragma once

#include "expression/parser/CExpressionBinaryParse.h"

#include <QHash>

// Adds the literals to the parser: numbers (12, 1.5, 2e3, 0x1F, the fraction 3/4), dates (#2021/09/01 08:30:00#, Now,
// StartTrimester), True, Yes, False, No and Null. Any other word is a text, with or without quotes.
class CExpressionBasicParse : public CExpressionBinaryParse
{
public:
    // Sets the type that number literals get. With None, the form of each literal decides.
    void SetExpectedType(ExpressionType type) { m_expectedType = type; }
    // The default is ".". A space makes the parser accept both "." and ",".
    void SetDecimalSeparator(ZnChar separator) { m_decimalSeparator = separator; }

    // Binds a name to a node. LookupNamedNode tries these names before any other meaning of a word.
    void SetNamedNode(const QString& name, CExpressionHolder node) { m_namedNodes.insert(name, std::move(node)); }
    CExpressionHolder LookupNamedNode(const ZnChar** position, const CExpressionParseEnvironment* environment);

protected:
    CExpressionHolder ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment) override;
    CExpressionHolder ParseNumber(const ZnChar** position) override;
    virtual CExpressionHolder ParseDateLiteral(const ZnChar** position);

private:
    CExpressionHolder ParseWord(const ZnChar** position);

    ExpressionType m_expectedType = ExpressionType::None;
    ZnChar m_decimalSeparator = '.';
    QHash<QString, CExpressionHolder> m_namedNodes;
};

// The name under which the report engine's parsers derive from this class.
using CExpressionParseArgs = CExpressionBasicParse;

// The parser that reads values in report definitions. It also knows the word ModuleVersion, or &ModuleVersion;, as the
// program's version.
class CExpressionReadParse : public CExpressionBasicParse
{
protected:
    CExpressionHolder ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment) override;
};
