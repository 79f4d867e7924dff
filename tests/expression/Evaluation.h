#pragma once

#include "expression/parser/CExpressionBasicParse.h"

// Parses a complete text; null when it is no expression.
inline CExpressionHolder Parse(const QCString& text)
{
    CExpressionBasicParse parser;
    const ZnChar* position = text.GetWideBuffer();
    return parser.ParseText(&position, true);
}

// Describes a node by its type and value, as in "Long 5". A "-" stands for no value.
inline QString Describe(CExpression& node)
{
    CExpressionScratchValue value;
    const bool hasValue = node.EvaluateInto(value);
    const QString type = ToQString(GetTypeName(value.GetType()));
    if (!hasValue)
        return type + " -";
    QCString text;
    if (value.GetType() == ExpressionType::Currency)
        text = value.As<CCurrency>().ToText();
    else if (value.GetType() == ExpressionType::Date)
        text = value.As<COleDateTime>().GetQDateTime().toString("yyyy-MM-dd HH:mm:ss");
    else
        CTypedValuePtr(&text).SetFromValue(value.GetTypedPtr());
    return type + ' ' + text;
}
