#include "model/backend/CInfoBackend.h"

#include "model/backend/CInfoColorBackend.h"
#include "model/backend/CInfoLinkBackend.h"

namespace Zadeve {

CInfoBackend::CInfoBackend() = default;
CInfoBackend::~CInfoBackend() = default;

bool CInfoBackend::SaveInfos(CInfos&, Saving)
{
    // BODY
    return false;
}

bool CInfoBackend::SaveInfo(CInfo&, Saving)
{
    // BODY
    return false;
}

} // namespace Zadeve
