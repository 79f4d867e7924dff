#include "model/info/CBaseInfoFilter.h"

namespace Zadeve {

bool CBaseInfoFilter::IsVisible(CInfo*)
{
    return true;
}

} // namespace Zadeve
