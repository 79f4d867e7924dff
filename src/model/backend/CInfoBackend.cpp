#include "model/backend/CInfoBackend.h"

#include "model/backend/CInfoColorBackend.h"
#include "model/backend/CInfoLinkBackend.h"

namespace Zadeve {

CInfoBackend::CInfoBackend() = default;
CInfoBackend::~CInfoBackend() = default;

} // namespace Zadeve
