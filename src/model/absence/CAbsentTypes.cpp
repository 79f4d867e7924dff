#include "model/absence/CAbsentTypes.h"

namespace Zadeve {

void CAbsentTypes::Add(std::unique_ptr<CAbsentType> type)
{
    const int id = type->id;
    CAbsentType* const added = m_types.Add(id, std::move(type));
    if (!m_default && added->GetState() == CAbsentType::State::Present)
        m_default = added;
}

void CAbsentTypes::Clear()
{
    m_default = nullptr;
    m_types.Clear();
}

} // namespace Zadeve
