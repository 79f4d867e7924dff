#include "report/objects/states/CPrintBaseParam.h"

#include "report/objects/repeat/CPrintDataParam.h"

void CPrintStateArray::SetAt(int index, std::unique_ptr<CPrintObjectState> state)
{
    if (index >= GetCount())
        m_states.resize(index + 1);
    m_states[index] = std::move(state);
}

void CPrintStateArray::ResetAll()
{
    for (const auto& state : m_states) {
        if (state)
            state->Reset();
    }
}

CPrintBaseParam::CPrintBaseParam(CPrintBaseParam* parentStore) : m_parent(parentStore) {}

CPrintBaseParam::CPrintBaseParam(CPrintBaseParam* parentStore, std::unique_ptr<CPrintDataParam> item)
    : m_parent(parentStore), m_dataParam(std::move(item))
{
}

CPrintBaseParam::~CPrintBaseParam() = default;
