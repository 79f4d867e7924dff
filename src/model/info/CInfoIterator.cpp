#include "model/info/CInfoIterator.h"

#include "model/info/CInfo.h"

namespace Zadeve {

CInfoIterator::CInfoIterator(CInfos* infos, QObject* parent) : QObject(parent), m_infos(infos)
{
    if (m_infos)
        m_infos->m_iterators.append(this);
}

CInfoIterator::~CInfoIterator()
{
    if (m_infos)
        m_infos->m_iterators.removeOne(this);
}

void CInfoIterator::JumpToLowerBound(const QDateTime& key)
{
    if (m_infos)
        Jump(m_infos->LowerBound(key));
}

void CInfoIterator::JumpToUpperBound(const QDateTime& key)
{
    if (m_infos)
        Jump(m_infos->UpperBound(key));
}

void CInfoIterator::Jump(CInfos::Entries::const_iterator position)
{
    m_hasPosition = true;
    m_position = position;
    m_isBeforeFirst = false;
    m_isAfterLast = false;
    if (position == m_infos->GetEntries().end())
        ParkOnLast();
}

void CInfoIterator::ParkOnLast()
{
    const CInfos::Entries& entries = m_infos->GetEntries();
    if (entries.empty())
        return;
    m_position = std::prev(entries.end());
    m_isAfterLast = true;
}

CInfo* CInfoIterator::GetCurrent()
{
    const bool isOnEntry = HasPosition() && !m_isBeforeFirst && !m_isAfterLast;
    return isOnEntry && m_position != m_infos->GetEntries().end() ? m_position->second : nullptr;
}

CInfo* CInfoIterator::GetNext()
{
    if (!HasPosition())
        return nullptr;
    const auto end = m_infos->GetEntries().end();
    const bool isBefore = std::exchange(m_isBeforeFirst, false);
    if (m_position != end && !isBefore)
        ++m_position;
    if (m_position == end) {
        ParkOnLast();
        return nullptr;
    }
    m_isAfterLast = false;
    return m_position->second;
}

CInfo* CInfoIterator::GetPrevious()
{
    if (!HasPosition())
        return nullptr;
    if (std::exchange(m_isAfterLast, false))
        return m_position->second;
    m_isBeforeFirst = m_position == m_infos->GetEntries().begin();
    return m_isBeforeFirst ? nullptr : (--m_position)->second;
}

void CInfoIterator::EntryGoes(CInfos::Entries::const_iterator entry)
{
    if (!m_hasPosition || m_position != entry)
        return;
    const CInfos::Entries& entries = m_infos->GetEntries();
    const auto next = std::next(entry);
    const bool isParkedBehind = entry != entries.begin() && (m_isAfterLast || next == entries.end());
    m_position = isParkedBehind ? std::prev(entry) : next;
    m_isAfterLast = isParkedBehind;
    m_isBeforeFirst = !isParkedBehind && next != entries.end();
}

} // namespace Zadeve
