#include "store/tables/CInfoColorLite.h"

#include "model/info/CInfoColor.h"

bool CInfoColorLite::WriteRow(Zadeve::CInfoColor& color)
{
    return WriteMarkedRow(TableNumber::InfoColor, color.GetRow(), color);
}
