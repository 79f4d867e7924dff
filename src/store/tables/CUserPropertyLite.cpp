#include "store/tables/CUserPropertyLite.h"

#include "model/config/CCourseViewConfiguration.h"
#include "model/config/CDayConfiguration.h"
#include "model/config/CGlobalPlanningAssistentConfiguration.h"
#include "model/config/CRecentInfosConfiguration.h"
#include "model/config/CWeekConfiguration.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CLogin.h"
#include "store/database/CZadeveSqLiteDB.h"

#include <array>

using namespace Zadeve;

namespace {

std::array<CUserConfiguration*, 5> GetConfigurations(CZadeveData& data)
{
    return {data.GetRecentInfosConfiguration(), data.GetGlobalPlanningAssistentConfiguration(),
        data.GetDayConfiguration(), data.GetWeekConfiguration(), data.GetCourseViewConfiguration()};
}

int GetUserID()
{
    CZadeveData* data = CZadeveData::GetCurrent();
    const CLogin* login = data ? data->GetLogin() : nullptr;
    return login ? login->GetUser()->id : NoID;
}

} // namespace

void CUserPropertyLite::Load(CUserConfiguration& configuration)
{
    configuration.SetDefaults();
    SelectProperty(configuration.GetPropertyID());
    if (MoveNext() == ZnSqLite::Row && !IsNull(2))
        configuration.Deserialize(GetString(2));
}

bool CUserPropertyLite::Save(const CUserConfiguration& configuration)
{
    CSafeStringBuilder text;
    configuration.Serialize(text);
    return WriteProperty(configuration.GetPropertyID(), ToQString(text.GetText()));
}

void CUserPropertyLite::LoadAll(CZadeveData& data)
{
    for (CUserConfiguration* configuration : GetConfigurations(data))
        Load(*configuration);
}

bool CUserPropertyLite::SaveAll(CZadeveData& data)
{
    if (!GetDatabase())
        return false;
    const auto save = GetDatabase()->BeginSave();
    for (const CUserConfiguration* configuration : GetConfigurations(data)) {
        if (!Save(*configuration))
            return false;
    }
    return save->Commit();
}

int CUserPropertyLite::SelectProperty(int id)
{
    return Select(QStringLiteral("SELECT User, ID, Value FROM UserProperty WHERE User=%1 AND ID=%2;")
                      .arg(IDToText(GetUserID()), QString::number(id)));
}

bool CUserPropertyLite::WriteProperty(int id, const QString& text)
{
    const int user = GetUserID();
    // Without a signed-in user the row would belong to nobody in particular, so nothing is written.
    if (user == NoID)
        return false;
    ZnSqLite::CSqlValues values;
    CRowWriter row(values);
    row.ID("User", user);
    row.Int("ID", id);
    row.Text("Value", text);
    return Execute(QStringLiteral("INSERT OR REPLACE INTO UserProperty (User, ID, Value) VALUES (?1, ?2, ?3);"),
        values);
}
