#include "report/definitions/tables/CPrintExpressionGridParse.h"

#include "report/definitions/expressions/CPrintExpressionGetters.h"
#include "report/objects/tables/CPrintGridObject.h"

namespace {

// The table outlives the expressions of the objects in it.
using CPrintExpressionDirect = CPrintExpressionGlobal<CPrintGridObject, ExpressionType::Long>;

CPrintGridObject* FindGrid(CPrintObject* object)
{
    while (object && !object->IsObjectType(PrintObjectType::Grid))
        object = object->GetParent();
    return static_cast<CPrintGridObject*>(object);
}

} // namespace

CExpressionHolder CPrintExpressionGridParse::ParseIdentifier(const ZnChar** position,
    const CExpressionParseEnvironment* environment)
{
    const ZnChar* at = *position;
    CPrintGridObject* const grid = FindGrid(GetEnvironmentObject());
    if (grid && TakeWord(&at, u"Grid") && TakeWord(&at, u".")) {
        const bool isColumn = TakeWord(&at, u"Column");
        if (isColumn || TakeWord(&at, u"Row")) {
            *position = at;
            const auto index = isColumn ? &CGridCell::column : &CGridCell::row;
            return CExpressionHolder(new CPrintExpressionDirect(grid,
                [index](CPrintGridObject& table) { return table.GetCurrentCell().*index; }));
        }
    }
    return CPrintExpressionParse::ParseIdentifier(position, environment);
}
