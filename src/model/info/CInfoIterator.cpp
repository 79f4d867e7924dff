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

void CInfoIterator::JumpToLowerBound(const QDateTime&)
{
    // BODY
}

void CInfoIterator::JumpToUpperBound(const QDateTime&)
{
    // BODY
}

CInfo* CInfoIterator::GetCurrent()
{
    // BODY
    return nullptr;
}

CInfo* CInfoIterator::GetNext()
{
    // BODY
    return nullptr;
}

CInfo* CInfoIterator::GetPrevious()
{
    // BODY
    return nullptr;
}

} // namespace Zadeve
