#pragma once

#include "Evaluation.h"
#include "expression/nodes/CExpressionArrayCopy.h"
#include "expression/nodes/CExpressionBasic.h"
#include "expression/nodes/CExpressionBasicPtr.h"

// A host that binds its own names: variables, an array and a variable of the program.
class CVariableParse : public CExpressionBasicParse
{
public:
    CReferencePtr<CExpressionBasic> x = new CExpressionBasic;
    CReferencePtr<CExpressionBasic> y = new CExpressionBasic;
    CReferencePtr<CExpressionMap> array = new CExpressionMap;
    double rate = 0;
    QCString errors;

    QString Run(const char* text)
    {
        const auto expression = ParseSource(text, true);
        return expression ? Describe(*expression) : QString();
    }

protected:
    void IgnoreText(const QCString& text) override { errors += text + '|'; }

    CExpressionHolder ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment) override
    {
        QCString name;
        const ZnChar* at = nullptr;
        const bool isWord = ReadStringLiteral(*position, name, &at, true);
        CExpressionHolder node;
        if (isWord && name == u"x")
            node = new CExpressionCopy(x);
        else if (isWord && name == u"y")
            node = new CExpressionCopy(y);
        else if (isWord && name == u"Rate")
            node = new CExpressionBasicPtr(&rate);
        else if (isWord && name == u"A")
            node = ParseIndices(&at);
        if (!node)
            return CExpressionBasicParse::ParseIdentifier(position, environment);
        *position = at;
        return node;
    }

private:
    CExpressionHolder ParseIndices(const ZnChar** position)
    {
        const CReferencePtr<CExpressionArrayCopy> item = new CExpressionArrayCopy(array);
        while (TakeMark(position, '[')) {
            item->AddIndex(ParseExpression(position));
            if (!TakeMark(position, ']'))
                return {};
        }
        return item;
    }
};
