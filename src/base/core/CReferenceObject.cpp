#include "base/core/CReferenceObject.h"

int CReferencer::Release() const
{
    int word = m_count.load();
    do {
        if (word == StaticMarker)
            return word;
    } while (!m_count.compare_exchange_weak(word, word - 1));
    return word - 1;
}

int CReferenceObject::Release() const
{
    const int left = CReferencer::Release();
    if (left == 0)
        delete this;
    return left;
}

void CReferenceObject::ReleaseStatic()
{
    if (ClearStatic())
        delete this;
}
