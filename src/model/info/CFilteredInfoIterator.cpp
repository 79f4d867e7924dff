#include "model/info/CFilteredInfoIterator.h"

namespace Zadeve {

CInfo* CFilteredInfoIterator::GetCurrent()
{
    // New infos may have been added behind the info that was the last.
    CInfo* info = IsAfterLast() ? CInfoIterator::GetNext() : CInfoIterator::GetCurrent();
    while (info && !IsPassing(info))
        info = CInfoIterator::GetNext();
    return info;
}

CInfo* CFilteredInfoIterator::GetNext()
{
    CInfo* info = CInfoIterator::GetNext();
    while (info && !IsPassing(info))
        info = CInfoIterator::GetNext();
    return info;
}

CInfo* CFilteredInfoIterator::GetPrevious()
{
    CInfo* info = CInfoIterator::GetPrevious();
    while (info && !IsPassing(info))
        info = CInfoIterator::GetPrevious();
    return info;
}

} // namespace Zadeve
