#include "report/objects/states/CPrintObjectState.h"

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"

#include <algorithm>

void CPrintStoredStateList::Push(std::unique_ptr<CPrintObjectBaseState> state, const CPrintBackupStateID& id)
{
    m_entries.push_back({std::move(state), &id});
}

CPrintStoredStateList::Entries::const_iterator CPrintStoredStateList::Locate(const CPrintBackupStateID& id) const
{
    const auto newest =
        std::find_if(m_entries.rbegin(), m_entries.rend(), [&](const auto& entry) { return entry.id->Equals(id); });
    return newest == m_entries.rend() ? m_entries.end() : std::prev(newest.base());
}

const CPrintObjectBaseState* CPrintStoredStateList::Find(const CPrintBackupStateID& id) const
{
    const auto entry = Locate(id);
    return entry == m_entries.end() ? nullptr : entry->state.get();
}

void CPrintStoredStateList::Remove(const CPrintBackupStateID& id)
{
    if (const auto entry = Locate(id); entry != m_entries.end())
        m_entries.erase(entry);
}

void CPrintStoredStateList::FreeAll()
{
    m_entries.clear();
}

void CPrintObjectBaseState::SaveTo(const CPrintBackupStateID& id)
{
    auto copy = CreateEmpty();
    copy->CopyFrom(*this);
    m_stored.Push(std::move(copy), id);
}

void CPrintObjectBaseState::RestoreFrom(const CPrintBackupStateID& id)
{
    if (const CPrintObjectBaseState* saved = m_stored.Find(id))
        CopyFrom(*saved);
    else
        ResetForPage();
}

void CPrintObjectState::CopyFrom(const CPrintObjectBaseState& other)
{
    const auto& source = static_cast<const CPrintObjectState&>(other);
    previousStatus = status;
    if (status != PrintStatus::Hidden)
        status = source.status;
    flags = source.flags;
    rect = source.rect;
    placed = source.placed;
    column = source.column;
    firstPage = source.firstPage;
    asked = source.asked;
}

std::unique_ptr<CPrintObjectBaseState> CPrintObjectState::CreateEmpty() const
{
    return std::make_unique<CPrintObjectState>();
}

void CPrintObjectState::Reset()
{
    CPrintObjectState::ResetForPage();
    store = nullptr;
    page = -1;
}

void CPrintObjectState::ResetForPage()
{
    CPrintObjectState::SetUnformatted();
    flags = 0;
    rect = {};
    placed = false;
    column = -1;
}

void CPrintObjectState::SaveTo(const CPrintBackupStateID& id)
{
    previousStatus = PrintStatus::Repeated;
    CPrintObjectBaseState::SaveTo(id);
}

void CPrintObjectState::SetUnformatted()
{
    status = PrintStatus::Unformatted;
    firstPage = -1;
    verdictPage = -1;
    asked = {};
}

void CPrintObjectState::Restart()
{
    CPrintObjectState::ResetForPage();
    pass = 0;
}

void CPrintObjectState::Prepare(CPrintBaseParam* currentStore, const CPrintFormatRequest& request)
{
    SetFromPosition({currentStore, request.context, false, request.IsFirstPass()});
}

void CPrintObjectState::SetFromPosition(const CPrintPositionRecord& position)
{
    store = position.store;
    page = position.context ? position.context->pageNumber : -1;
    pass = position.firstPass ? 1 : 2;
}
