#include "report/output/pages/CPrintPage.h"

#include "paint/painter/QmPainter.h"
#include "report/objects/base/CPrintObject.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/CPrintRenderData.h"
#include "report/objects/states/CPrintBackupScope.h"

#include <algorithm>

QPoint CPrintPage::ToDevicePoint(const QPointF& relative) const
{
    return {qRound(m_pageRect.width() * relative.x()), qRound(m_pageRect.height() * relative.y())};
}

CPrintPageItem* CPrintPage::GetPageSetupItem() const
{
    return !m_items.empty() && m_items.front()->IsPageSetup() ? m_items.front().get() : nullptr;
}

CPrintPageItem* CPrintPage::AddItem(CPrintObject* object, std::unique_ptr<CPrintRenderData> renderData)
{
    m_items.push_back(std::make_unique<CPrintPageItem>(this, object, std::move(renderData)));
    return m_items.back().get();
}

void CPrintPage::RemoveItem(const CPrintPageItem* item)
{
    const auto found =
        std::find_if(m_items.begin(), m_items.end(), [item](const auto& own) { return own.get() == item; });
    if (found != m_items.end())
        m_items.erase(found);
}

void CPrintPage::MoveLastItemTo(Position position)
{
    std::rotate(m_items.begin() + position.count, m_items.end() - 1, m_items.end());
}

void CPrintPage::TruncateTo(Position position)
{
    // Items are removed last first, because an object searches its list of items from the end.
    while (GetItemCount() > qMax(position.count, 0))
        m_items.pop_back();
}

void CPrintPage::NotifyItemsRemoved() const
{
    for (const auto& item : m_items) {
        CPrintObject* object = item->GetObject();
        if (!object)
            continue;
        const CPrintStateScope current(*object);
        CPrintPositionRecord position;
        position.store = item->GetStateStore();
        position.propagate = true;
        object->UpdatePosition(position);
        object->MarkUnformatted();
        current.Notify();
    }
}

void CPrintPage::Paint(CPrintOutput& context) const
{
    for (const auto& item : m_items) {
        if (item->IsPrintable() && item->GetObject()) {
            item->GetObject()->PreparePage(context, *item);
            // The page set-up may have found no room for the document that begins here.
            if (context.painter && !context.painter->isActive())
                return;
            item->DrawDebugFrame(context);
        }
    }
}
