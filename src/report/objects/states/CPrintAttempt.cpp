#include "report/objects/states/CPrintAttempt.h"

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintObject.h"

CPrintAttempt::CPrintAttempt(CPrintObject& object, CPrintFormatRequest& request)
    : m_object(object)
    , m_request(request)
    , m_position(request.page ? request.page->GetPosition() : CPrintPage::Position())
    , m_fragmentCount(request.scope ? request.scope->GetFragmentCount() : 0)
    , m_requestFlags(request.flags)
    , m_pageHadContent(object.PageHasContent())
{
}

void CPrintAttempt::RemoveFromPage()
{
    if (m_request.page)
        m_request.page->TruncateTo(m_position);
    if (m_request.scope)
        m_request.scope->TruncateFragments(m_fragmentCount);
    m_request.lastItem = nullptr;
    m_object.MarkPageHasContent(m_pageHadContent);
}

void CPrintAttempt::TakeBack()
{
    RemoveFromPage();
    m_backup.Restore();
    m_request.flags = m_requestFlags;
}
