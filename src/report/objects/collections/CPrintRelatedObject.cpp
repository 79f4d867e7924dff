#include "report/objects/collections/CPrintRelatedObject.h"

#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintObject.h"

#include <algorithm>
#include <utility>

void CPrintRelatedObjects::UpdateRequest(CPrintFormatRequest& request)
{
    if (!m_dependent->UpdatePageItemConditions(request))
        request.SetFlag(CPrintFormatRequest::RunAgain);
}

bool CPrintRelatedObjects::Equals(const CPrintRelatedObject& other) const
{
    if (!CPrintRelatedObject::Equals(other))
        return false;
    const auto& pair = static_cast<const CPrintRelatedObjects&>(other);
    return m_dependent == pair.m_dependent && m_source == pair.m_source;
}

CPrintRelatedObject& CPrintRelatedList::AddUnique(std::unique_ptr<CPrintRelatedObject> relation)
{
    const auto [first, last] = std::as_const(m_byEnds).equal_range(relation->GetEnds());
    const auto equal = std::find_if(first, last, [&](const auto* kept) { return kept->Equals(*relation); });
    if (equal != last)
        return **equal;
    m_byEnds.insert(relation->GetEnds(), relation.get());
    return *m_relations.emplace_back(std::move(relation));
}

bool CPrintRelatedList::AnyReports() const
{
    return std::any_of(m_relations.begin(), m_relations.end(),
        [](const auto& relation) { return relation->MayForceRelayout(); });
}

void CPrintRelatedList::RunAll(CPrintFormatRequest& request)
{
    const CPrintFlagScope running(request.flags, CPrintFormatRequest::RunningRelations);
    for (int i = 0; i < GetCount(); ++i)
        m_relations[i]->UpdateRequest(request);
}

bool CPrintRelatedList::AreAllReady(CPrintFormatRequest& request, CPrintCollection& collection)
{
    const CPrintFlagScope checking(request.flags, CPrintFormatRequest::CheckingLayout);
    bool allReady = true;
    for (int i = 0; i < GetCount(); ++i)
        allReady &= m_relations[i]->IsReady(request, collection);
    return allReady;
}

bool CPrintRelatedList::Concerns(const CPrintObject* object) const
{
    return std::any_of(m_relations.begin(), m_relations.end(),
        [=](const auto& relation) { return relation->IsSource(object); });
}

void CPrintRelatedList::ResolveAll()
{
    for (int i = 0; i < GetCount(); ++i)
        m_relations[i]->ResolveAfterLoad();
}
