#include "store/tables/CPropertyLite.h"

#include "store/database/CZadeveSqLiteDB.h"

namespace {

using Property = CPropertyLite::Property;

// Maps an integer property to its field in the record.
struct CIntField
{
    Property property;
    std::optional<int> CPropertyRecord::*field;
};

constexpr CIntField intFields[] = {
    {Property::SchoolOptions, &CPropertyRecord::schoolOptions},
    {Property::SchemaVersion, &CPropertyRecord::schemaVersion},
    {Property::Style, &CPropertyRecord::style},
    {Property::DownloadIntervalHigh, &CPropertyRecord::downloadIntervalHigh},
    {Property::DownloadIntervalLow, &CPropertyRecord::downloadIntervalLow},
    {Property::UploadIntervalHigh, &CPropertyRecord::uploadIntervalHigh},
    {Property::UploadIntervalLow, &CPropertyRecord::uploadIntervalLow},
    {Property::CalendarLocation, &CPropertyRecord::calendarLocation},
};

QString InsertProperty(int id)
{
    return QStringLiteral("INSERT OR REPLACE INTO Property (ID, Value) VALUES (%1, ?1);").arg(id);
}

} // namespace

bool CPropertyLite::ReadProperties(CPropertyRecord& record)
{
    int result = Select(QStringLiteral("SELECT ID, Value FROM Property;"));
    while (ZnSqLite::IsSuccess(result) && (result = MoveNext()) == ZnSqLite::Row) {
        const auto property = static_cast<Property>(GetInt(0));
        if (property == Property::ScaleFactor)
            record.scaleFactor = GetDouble(1);
        for (const CIntField& field : intFields) {
            if (field.property == property)
                record.*field.field = GetInt(1);
        }
    }
    return result == ZnSqLite::Done;
}

bool CPropertyLite::WriteProperty(int id, int value)
{
    return Execute(InsertProperty(id), ZnSqLite::CSqlValues().AddInt(value));
}
bool CPropertyLite::WriteProperty(int id, double value)
{
    return Execute(InsertProperty(id), ZnSqLite::CSqlValues().AddDouble(value));
}

bool CPropertyLite::WriteProperty(int id, const QString& value)
{
    ZnSqLite::CSqlValues values;
    return Execute(InsertProperty(id), value.isEmpty() ? values.AddNull() : values.AddText(value));
}

bool CPropertyLite::WriteProperties(const CPropertyRecord& record)
{
    bool isWritten = true;
    for (const CIntField& field : intFields) {
        const std::optional<int>& value = record.*field.field;
        if (value && field.property != Property::CalendarLocation)
            isWritten = WriteProperty(field.property, *value) && isWritten;
    }
    return isWritten;
}

bool CPropertyLite::WriteSchemaVersion()
{
    return WriteProperty(Property::SchemaVersion, CZadeveSqLiteDB::SchemaVersion);
}
