#include "model/agenda/CHourIterator.h"

#include "model/agenda/CHour.h"

namespace Zadeve {

CHour* CHourIterator::GetNext()
{
    if (!m_hours || m_position >= m_hours->GetHours().size())
        return nullptr;
    return m_hours->GetHours().at(m_position++);
}

} // namespace Zadeve
