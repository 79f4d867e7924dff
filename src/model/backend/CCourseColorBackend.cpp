#include "model/backend/CCourseColorBackend.h"

#include "model/backend/SaveModifiedItems.h"
#include "model/course/CCourseColor.h"

namespace Zadeve {

bool CCourseColorBackend::SaveModified(const CObjectCache<CCourseColor>& colors)
{
    return SaveModifiedItems(colors, [this](CCourseColor& color) { return WriteRow(color); });
}

} // namespace Zadeve
