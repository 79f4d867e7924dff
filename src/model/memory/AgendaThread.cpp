#include "model/memory/AgendaThread.h"

#include "base/core/IsGuiThread.h"
#include "model/memory/CAgendaHost.h"

namespace Zadeve {

bool MayUseAgenda()
{
    if (IsGuiThread())
        return true;
    const CAgendaHost* const host = CAgendaHost::GetCurrent();
    return !host || !host->IsUserDataReady();
}

} // namespace Zadeve
