#include "store/tables/CAbsentTypeLite.h"

#include "model/absence/CAbsentTypes.h"

void CAbsentTypeLite::LoadAll(Zadeve::CAbsentTypes& types)
{
    Select(QStringLiteral("SELECT %1 FROM AbsentType WHERE Deleted IS NULL;")
               .arg(FindTable(TableNumber::AbsentType)->GetColumnList()));
    while (MoveNext() == ZnSqLite::Row) {
        auto type = std::make_unique<Zadeve::CAbsentType>();
        ReadColumns<Zadeve::CAbsentTypeRow>(*type);
        types.Add(std::move(type));
    }
}
