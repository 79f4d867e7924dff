#include "report/definitions/tables/CPrintDocumentGrid.h"

#include "report/definitions/tables/CPrintExpressionGridParse.h"
#include "report/definitions/tables/CellItems.h"
#include "report/definitions/tables/GridItems.h"
#include "report/objects/tables/CPrintCell.h"

#include <QCoreApplication>

void CPrintDocumentGrid::InitKeywordTables()
{
    CPrintDocumentFile::InitKeywordTables();
    GetObjectKinds().Add({
        {"Grid", &MakeItem<CPrintGrid>},
        {"Header", &MakeItem<CColumnHeader>},
        {"Footer", &MakeItem<CColumnHeader>},
        {"Cell", &MakeItem<CCell>},
        {"CellVariant", &MakeItem<CCellVariant>},
        {"Column", &MakeItem<CColumn>},
        {"Block", &MakeItem<CBlock>},
        {"CellProperty", &MakeItem<CCellProperty>},
    });
    GetProperties().Add({
        {"Multi", GridProperty::Multi},
        {"BorderAroundAll", GridProperty::BorderAroundAll},
        {"VariableHeight", GridProperty::VariableHeight},
        {"VariableWidth", GridProperty::VariableWidth},
        {"Inherit", GridProperty::Inherit},
        {"GridLines", GridProperty::GridLines},
        {"RowCondition", GridProperty::RowCondition},
        {"ColumnCondition", GridProperty::ColumnCondition},
        {"RowOrder", GridProperty::RowOrder},
        {"ColumnOrder", GridProperty::ColumnOrder},
        {"MinCountRows", GridProperty::MinCountRows},
        {"MaxCountRows", GridProperty::MaxCountRows},
        {"MinCountColumns", GridProperty::MinCountColumns},
        {"MaxCountColumns", GridProperty::MaxCountColumns},
        {"Clip", GridProperty::Clip},
        {"PrintHeadersAlways", GridProperty::PrintHeadersAlways},
        {"PrintHeaderAlways", GridProperty::PrintHeadersAlways},
        {"NoHeaderIfEmpty", GridProperty::NoHeaderIfEmpty},
        {"Multiline", GridProperty::Multiline},
        {"LinkParams", GridProperty::LinkParams},
        {"ColumnWise", GridProperty::ColumnWise},
        {"DefaultInnerMargin", GridProperty::DefaultInnerMargin},
        {"AutoRepeat", GridProperty::AutoRepeat},
        {"RowRunOverArrayIndices", GridProperty::RowRunOverArrayIndices},
        {"ColumnRunOverArrayIndices", GridProperty::ColumnRunOverArrayIndices},
        {"PrintBottomPageCell", GridProperty::PrintBottomPageCell},
        {"PrintRightPageCell", GridProperty::PrintRightPageCell},
    });
    GetJoinWords().Add({{"Row", 1}, {"Column", 2}, {"Cell", 3}});
}

bool CPrintDocumentGrid::Load(CPrintObjects& root, CPrintDocDefinition& entry, int argument)
{
    m_pendingLinks.clear();
    if (!CPrintDocumentFile::Load(root, entry, argument))
        return false;
    for (const PendingLink& pending : std::exchange(m_pendingLinks, {})) {
        if (!TryLink(*pending.cell, pending.link)) {
            const QString pattern =
                QCoreApplication::translate("CPrintDocumentGrid", "Gekoppeld object kan niet worden bepaald:\n%s");
            ReportError(FillInMessage(pattern, {pending.link.name}), pending.link.line);
        }
    }
    return true;
}

CExpressionHolder CPrintDocumentGrid::CreateExpression(const ZnChar** position, CDefinitionSource& source)
{
    source.SetDocument(this);
    return CPrintExpressionGridParse(source).ParseText(position);
}

void CPrintDocumentGrid::LinkCell(CPrintCell& cell, const CCellLink& link)
{
    if (!TryLink(cell, link))
        m_pendingLinks.push_back({&cell, link});
}

bool CPrintDocumentGrid::TryLink(CPrintCell& cell, const CCellLink& link) const
{
    CPrintObject* const target = FindVariableContext(link.name);
    if (target)
        cell.SetLinkedParams(*target, link.parameter);
    return target != nullptr;
}
