#include "report/objects/states/CPrintAttempt.h"

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintObject.h"

CPrintAttempt::CPrintAttempt(CPrintObject& object, CPrintFormatRequest& request)
    : m_object(object), m_request(request),
      m_position(request.page ? request.page->GetPosition() : CPrintPage::Position()),
      m_fragmentCount(request.scope ? request.scope->GetFragmentCount() : 0), m_requestFlags(request.flags),
      m_content(object.GetPageContent().GetPosition())
{
}

void CPrintAttempt::RemoveFromPage()
{
    if (m_request.page)
        m_request.page->TruncateTo(m_position);
    ForgetContent();
}

void CPrintAttempt::RemoveWhatTakesRoom()
{
    CPrintPage* const page = m_request.page;
    for (int index = page ? page->GetItemCount() - 1 : -1; index >= m_position.count; --index) {
        const CPrintPageItem* const item = page->GetItems()[index].get();
        if (item->GetObject() == &m_object || item->GetObject()->HasExtent(PrintExtent::AnyEdge))
            page->RemoveItem(item);
    }
    ForgetContent();
}

void CPrintAttempt::ForgetContent()
{
    if (m_request.scope)
        m_request.scope->TruncateFragments(m_fragmentCount);
    m_request.lastItem = nullptr;
    m_object.GetPageContent().TruncateTo(m_content);
}

void CPrintAttempt::TakeBack()
{
    RemoveFromPage();
    m_object.GetPageContent().SetIsWanted(m_content.isWanted);
    if (m_backup)
        m_backup->Restore();
    m_request.flags = m_requestFlags;
}

void CPrintAttempt::TakeBackLayout()
{
    RemoveFromPage();
    if (m_backup)
        m_backup->RestoreStates();
    m_request.flags = m_requestFlags;
}

bool CPrintAttempt::HoldsReasonToWait() const
{
    return m_object.GetPageContent().IsWaitCausedAfter(m_content);
}
