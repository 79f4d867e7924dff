#include "model/backend/CCourseColorBackend.h"

#include "model/course/CCourseColor.h"

namespace Zadeve {

bool CCourseColorBackend::SaveModified(const CObjectCache<CCourseColor>& colors)
{
    bool isSaved = true;
    for (int i = 0; i < colors.GetSize(); ++i) {
        CCourseColor* const color = colors.At(i);
        if (color->IsModified() && !WriteRow(*color))
            isSaved = false;
    }
    return isSaved;
}

} // namespace Zadeve
