#pragma once

#include "expression/parser/CExpressionBinaryParse.h"

#include <QHash>

// Everything but a host's own names: numbers (12, 1.5, 2e3, 0x1F, the fraction 3/4), dates
// (#2021/09/01 08:30:00#, Now, StartTrimester), True, Yes, False, No and Null. Any other
// word is a text, with or without quotes.
class CExpressionBasicParse : public CExpressionBinaryParse
{
public:
    // The type that number literals get; None lets each show its own.
    void SetExpectedType(ExpressionType type) { m_expectedType = type; }
    // "." unless a host sets another one; a space stands for "." and ",".
    void SetDecimalSeparator(ZnChar separator) { m_decimalSeparator = separator; }

    // A name that stands for a node, before anything else that the name could mean.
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

// The parser under those of the report engine.
using CExpressionParseArgs = CExpressionBasicParse;

// The definition reader's parser: the word ModuleVersion, also written &ModuleVersion;, is
// the program's version.
class CExpressionReadParse : public CExpressionBasicParse
{
protected:
    CExpressionHolder ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment) override;
};
