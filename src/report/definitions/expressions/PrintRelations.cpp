#include "report/definitions/expressions/PrintRelations.h"

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/states/CPrintBackupScope.h"
#include "report/output/pages/CPrintPage.h"
#include "report/output/run/CPrintObjects.h"
#include "report/output/text/CPrintTextObject.h"

#include <QScopedValueRollback>

#include <optional>

bool CPrintRelationObjects::ResolveAfterLoad()
{
    CPrintObject* const linked = m_link->GetObject();
    if (linked)
        CPrintObject::AddRelatedObjects(m_owner.FindCommonAncestor(linked), m_owner, *linked);
    return linked;
}

bool CPrintRelationObjects::Equals(const CPrintRelatedObject& other) const
{
    const auto* const same = dynamic_cast<const CPrintRelationObjects*>(&other);
    return same && CPrintRelatedObject::Equals(other) && &same->m_owner == &m_owner && same->m_link == m_link;
}

void CPrintRelationNumberOfPages::UpdateRequest(CPrintFormatRequest& request)
{
    CPrintObjects& root = *m_owner.GetPrintObjects();
    if (root.GetPageCount() == CPrintObjects::UnknownPageCount)
        return;
    const int currentPage = root.GetCurrentPageNumber();
    const CPrintStateScope position(m_owner);
    for (CPrintPageItem* const item : m_owner.GetPageItems()) {
        if (!item->HasFlag(CPrintPageItem::Forced))
            UpdateItem(request, *item);
    }
    position.Notify();
    root.SetCurrentPageNumber(currentPage);
}

void CPrintRelationNumberOfPages::UpdateItem(CPrintFormatRequest& request, CPrintPageItem& item) const
{
    m_owner.UpdatePosition({item.GetStateStore(), request.context, true, false});
    // The pages of grid cells have no numbers.
    CPrintObjectState* const state = m_owner.GetState();
    const int page = item.GetPage()->GetNumber() < 0 && state ? state->page : item.GetPage()->GetNumber();
    m_owner.GetPrintObjects()->SetCurrentPageNumber(page);
    // "This.PageNumber" reads the page from the state.
    std::optional<QScopedValueRollback<int>> pageOfItem;
    if (state)
        pageOfItem.emplace(state->page, page);
    if (GetMode() == ConditionMode)
        item.SetPrintable(m_owner.ConditionHolds());
    else if (auto* const text = dynamic_cast<CPrintTextObject*>(&m_owner))
        text->RefreshPageText(*request.context, item);
}

bool CPrintRelationNumberOfPages::IsReady(CPrintFormatRequest& request, CPrintCollection&)
{
    if (!request.HasFlag(CPrintFormatRequest::CheckingLayout)
        || m_owner.GetPrintObjects()->IsFormatComplete(*request.context, true))
        return true;
    request.pageNumber = -1;
    return false;
}

bool CPrintRelationNumberOfPages::Equals(const CPrintRelatedObject& other) const
{
    const auto* const same = dynamic_cast<const CPrintRelationNumberOfPages*>(&other);
    return same && CPrintRelatedObject::Equals(other) && &same->m_owner == &m_owner;
}
