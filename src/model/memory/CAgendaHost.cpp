#include "model/memory/CAgendaHost.h"

namespace Zadeve {

namespace {
CAgendaHost* current = nullptr;
}

CAgendaHost::~CAgendaHost()
{
    if (current == this)
        current = nullptr;
}

CAgendaHost* CAgendaHost::GetCurrent()
{
    return current;
}
void CAgendaHost::SetCurrent(CAgendaHost* host)
{
    current = host;
}

} // namespace Zadeve
