#pragma once

#include "report/definitions/expressions/CPrintExpressionParse.h"

// Adds Grid.Column and Grid.Row for the objects inside a table: the position of the cell that
// is being filled or drawn, from 0, and 0 at any other time.
class CPrintExpressionGridParse : public CPrintExpressionParse
{
public:
    using CPrintExpressionParse::CPrintExpressionParse;

protected:
    CExpressionHolder ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment) override;
};
