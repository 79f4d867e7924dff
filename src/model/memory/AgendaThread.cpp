#include "model/memory/AgendaThread.h"

#include "base/core/CBasicWorker.h"
#include "model/memory/CAgendaHost.h"

namespace Zadeve {

bool MayUseAgenda()
{
    if (CBasicWorker::IsGuiThread())
        return true;
    const CAgendaHost* const host = CAgendaHost::GetCurrent();
    return !host || !host->IsUserDataReady();
}

} // namespace Zadeve
