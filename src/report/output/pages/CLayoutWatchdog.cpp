#include "report/output/pages/CLayoutWatchdog.h"

#include "report/objects/base/CPrintObject.h"
#include "report/objects/base/CPrintRenderData.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/pages/CPrintPage.h"

bool CLayoutWatchdog::IsStuckAfter(const CPrintPage& page)
{
    Outline outline;
    bool isBlank = true;
    for (const auto& item : page.GetItems()) {
        const CPrintRenderData* data = item->GetRenderData();
        outline.emplace_back(item->GetObject(), item->GetStateStore(), data ? data->GetRect() : QRect(), item->IsPrintable());
        isBlank = isBlank && (!item->IsPrintable() || item->IsPageSetup());
    }
    m_alikeCount = outline == m_lastOutline ? m_alikeCount + 1 : 1;
    m_lastOutline = std::move(outline);
    return m_alikeCount >= (isBlank ? MaxAlikeBlankPages : MaxAlikePages)
        || page.GetNumber() + 1 >= static_cast<int>(CPrintLayoutArea::UnknownLastPage);
}
