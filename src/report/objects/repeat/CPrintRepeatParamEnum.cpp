#include "report/objects/repeat/CPrintRepeatParamEnum.h"

#include "report/objects/repeat/CPrintRepeat.h"
#include "report/objects/repeat/CPrintRepeatState.h"

#include <algorithm>

void CPrintRepeatParamEnumBase::Attach(CPrintCollectionState* state)
{
    m_state = state;
    CPrintRepeatParamEnumBase::Reset();
}

void CPrintRepeatParamEnumBase::Reset()
{
    m_next = 0;
    m_end = m_state ? m_state->GetCount() : 0;
    m_hasCurrent = false;
}

CPrintBaseParam* CPrintRepeatParamEnumBase::Next(int step)
{
    m_hasCurrent = step > 0 && step <= m_end - m_next;
    m_next = m_hasCurrent ? m_next + step : m_end;
    return m_hasCurrent ? m_state->GetAt(m_next - 1) : nullptr;
}

void CPrintRepeatParamEnumBase::RemoveCurrent()
{
    if (!std::exchange(m_hasCurrent, false))
        return;
    m_state->RemoveAt(--m_next);
    --m_end;
}

void CPrintRepeatParamPageEnum::Reset()
{
    CPrintRepeatParamEnumBase::Reset();
    if (!m_state || !m_state->HasPageRepetitions())
        return;
    m_next = m_state->firstRepetition;
    m_end = std::min(m_end, m_state->lastRepetition + 1);
}

template<class Walk>
CPrintPositioningEnum<Walk>::CPrintPositioningEnum(CPrintRepeat& repeat, CPrintOutput* output, bool firstPass)
    : Walk(repeat.GetRepeatState()), m_repeat(repeat), m_former{repeat.GetStateStore(), output, false, firstPass},
      m_formerCursor(repeat.GetChildCursor())
{
}

template<class Walk> CPrintPositioningEnum<Walk>::~CPrintPositioningEnum()
{
    m_repeat.UpdatePosition(m_former);
    m_repeat.SetChildCursor(m_formerCursor);
}

template<class Walk> CPrintBaseParam* CPrintPositioningEnum<Walk>::Next(int step)
{
    CPrintPositionRecord position = m_former;
    position.store = Walk::Next(step);
    m_repeat.UpdatePosition(position);
    if (position.store)
        m_repeat.SetChildCursor(position.store->index);
    return position.store;
}

template class CPrintPositioningEnum<CPrintRepeatParamEnum>;
template class CPrintPositioningEnum<CPrintRepeatParamPageEnum>;

bool AttachRepetitionEnum(CPrintObject& object, CPrintRepeatParamEnumBase& walk)
{
    auto* const state = dynamic_cast<CPrintCollectionState*>(object.GetState());
    if (state)
        walk.Attach(state);
    return state != nullptr;
}
