#include "report/output/pages/CLayoutWatchdog.h"

#include "report/objects/base/CPrintObject.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/pages/CPrintPage.h"

#include <utility>

bool CLayoutWatchdog::IsStuckAfter(const CPrintPage& page, bool isIdle)
{
    Outline outline;
    for (const auto& item : page.GetItems()) {
        const CPrintRenderData* data = item->GetRenderData();
        outline.emplace_back(item->GetObject(), item->GetStateStore(), data ? data->GetRect() : QRect(),
            item->IsPrintable(), data ? data->progress : CPrintRenderData::Progress());
    }
    m_alikeCount = outline == m_lastOutline || outline == m_outlineBefore ? m_alikeCount + 1 : 1;
    m_outlineBefore = std::exchange(m_lastOutline, std::move(outline));
    m_idleCount = isIdle ? m_idleCount + 1 : 0;
    return m_idleCount >= MaxIdlePages || m_alikeCount >= MaxAlikePages
           || page.GetNumber() + 1 >= static_cast<int>(CPrintLayoutArea::UnknownLastPage);
}
