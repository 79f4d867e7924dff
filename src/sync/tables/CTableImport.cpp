#include "sync/tables/CTableImport.h"

#include "base/text/NumberText.h"
#include "base/time/DateText.h"
#include "store/tables/CPropertyLite.h"
#include "store/tables/CTableStatusLite.h"

#include <algorithm>

using namespace Zadeve;

struct CTableImport::CRowKind
{
    const char* list;
    const char* row;
    bool (CTableImport::*read)();
};

// Entries of the same list must be adjacent: ReadList relies on that.
const CTableImport::CRowKind CTableImport::rowKinds[] = {
    {"Items", "Subject", &CTableImport::ReadRow<CSubjectRow, TableNumber::Subject>},
    {"Items", "Teacher", &CTableImport::ReadRow<CTeacherRow, TableNumber::Teacher>},
    {"Items", "Room", &CTableImport::ReadRow<CRoomRow, TableNumber::Room>},
    {"Items", "Class", &CTableImport::ReadRow<CClassRow, TableNumber::Class>},
    {"Courses", "Course", &CTableImport::ReadRow<CCourseTable, TableNumber::Course>},
    {"CourseItems", "CourseItem", &CTableImport::ReadRow<CCourseItem, TableNumber::CourseItem>},
    {"CourseSchedules", "CourseSchedule", &CTableImport::ReadRow<CCourseScheduleItem, TableNumber::CourseSchedule>},
    {"CourseRooms", "CourseRoom", &CTableImport::ReadRow<CCourseRoomItem, TableNumber::CourseRoom>},
    {"WeekTimes", "WeekTime", &CTableImport::ReadRow<CWeekTime, TableNumber::WeekTime>},
    {"WeekTimeDays", "WeekTimeDay", &CTableImport::ReadRow<CWeekTimeDay, TableNumber::WeekTimeDay>},
    {"WeekTimeHours", "WeekTimeHour", &CTableImport::ReadRow<CWeekTimeHour, TableNumber::WeekTimeHour>},
    {"DefaultInfos", "DefaultInfo", &CTableImport::ReadRow<CDefaultInfoRow, TableNumber::DefaultInfo>},
    {"Infos", "Info", &CTableImport::ReadRow<CInfoRow, TableNumber::Info>},
    {"InfoColors", "InfoColor", &CTableImport::ReadRow<CInfoColorRow, TableNumber::InfoColor>},
    {"CourseColors", "CourseColor", &CTableImport::ReadRow<CCourseColorRow, TableNumber::CourseColor>},
    {"InfoLinks", "InfoLink", &CTableImport::ReadRow<CInfoLinkRow, TableNumber::InfoLink>},
    {"InfoCategories", "Category", &CTableImport::ReadRow<CInfoCategoryRow, TableNumber::InfoCategory>},
    {"StudentClassItems", "StudentClass", &CTableImport::ReadRow<CStudentClassItem, TableNumber::StudentClass>},
    {"KwotelClasses", "KwotelClass", &CTableImport::ReadRow<CKwotelClassRow, TableNumber::KwotelClass>},
    {"Students", "Student", &CTableImport::ReadRow<CStudentRow, TableNumber::Student>},
    {"StudentCourses", "StudentCourse", &CTableImport::ReadRow<CStudentCourse, TableNumber::StudentCourse>},
    {"StudentCourseSchedules", "StudentCourseSchedule",
        &CTableImport::ReadRow<CStudentCourseSchedule, TableNumber::StudentCourseSchedule>},
    {"UserStudents", "UserStudent", &CTableImport::ReadRow<CUserStudent, TableNumber::UserStudent>},
    {"AbsentRegistrations", "AbsentRegistration",
        &CTableImport::ReadRow<CAbsentRegistrationRow, TableNumber::AbsentRegistration>},
    {"AbsentTypes", "AbsentType", &CTableImport::ReadRow<CAbsentTypeRow, TableNumber::AbsentType>},
    {"WeekCounts", "WeekCount", &CTableImport::ReadRow<CWeekCount, TableNumber::WeekCount>},
    {"CurrentWeeks", "CurrentWeek", &CTableImport::ReadRow<CCurrentWeek, TableNumber::CurrentWeek>},
};

namespace {

// The intervals of the service, in minutes, and where the store keeps them.
constexpr struct
{
    const char* direction;
    const char* time;
    CPropertyLite::Property property;
} frequencies[] = {
    {"Download", "High", CPropertyLite::Property::DownloadIntervalHigh},
    {"Download", "Low", CPropertyLite::Property::DownloadIntervalLow},
    {"Upload", "High", CPropertyLite::Property::UploadIntervalHigh},
    {"Upload", "Low", CPropertyLite::Property::UploadIntervalLow},
};
constexpr qint64 MSecsPerMinute = 60000;

} // namespace

SyncResult CTableImport::Import(const QString& path)
{
    m_errorCode.clear();
    m_readDate.SetNull();
    m_version = -1;
    m_isUpdated = false;
    if (!m_reply.Open(path) || !IsWhole() || !m_reply.Open(path) || !m_reply.ReadNext())
        return SyncResult::Failed;
    if (m_reply.IsStart() && m_reply.IsNamed("Data"))
        return ReadData();
    if (m_reply.IsStart() && m_reply.IsNamed("Error"))
        ReadError();
    return SyncResult::NotDone;
}

bool CTableImport::IsWhole()
{
    bool isData = false;
    while (m_reply.ReadNext()) {
        if (m_reply.IsStart() && m_reply.IsNamed("Error"))
            return true;
        // Another root is a refusal, whatever it holds.
        if (!isData && !(m_reply.IsStart() && m_reply.IsNamed("Data")))
            return true;
        isData = true;
        if (m_reply.IsEnd() && m_reply.IsNamed("Data"))
            return true;
    }
    return false;
}

SyncResult CTableImport::ReadData()
{
    constexpr struct
    {
        const char* name;
        Value value;
    } values[] = {{"ReadDate", Value::ReadDate}, {"Version", Value::Version}, {"ClearTable", Value::ClearTable}};

    Value value = Value::None;
    while (m_reply.ReadNext()) {
        if (m_reply.IsStart()) {
            if (const std::optional<SyncResult> result = ReadNestedElement()) {
                if (*result != SyncResult::Success)
                    return *result;
            } else {
                const auto found = std::find_if(std::begin(values), std::end(values),
                    [this](const auto& entry) { return m_reply.IsNamed(entry.name); });
                value = found == std::end(values) ? Value::None : found->value;
            }
        } else if (m_reply.IsEnd()) {
            if (m_reply.IsNamed("Data"))
                return SyncResult::Success;
            value = Value::None;
        } else {
            TakeValue(value);
        }
    }
    return SyncResult::Failed;
}

std::optional<SyncResult> CTableImport::ReadNestedElement()
{
    const auto resultOf = [](bool isComplete) { return isComplete ? SyncResult::Success : SyncResult::Failed; };
    if (m_reply.IsNamed("Error")) {
        ReadError();
        return SyncResult::NotDone;
    }
    if (m_reply.IsNamed("Options"))
        return resultOf(ReadOptions());
    if (m_reply.IsNamed("SynchroniseFrequencies"))
        return resultOf(ReadFrequencies());
    const auto list = std::find_if(std::begin(rowKinds), std::end(rowKinds),
        [this](const CRowKind& kind) { return m_reply.IsNamed(kind.list); });
    return list == std::end(rowKinds) ? std::optional<SyncResult>() : resultOf(ReadList(*list));
}

void CTableImport::TakeValue(Value value)
{
    switch (value) {
    case Value::ReadDate: ParseDateTimeText(m_reply.GetText(), m_readDate); break;
    case Value::Version: m_version = WideToLong(m_reply.GetText()); break;
    case Value::ClearTable: ClearTable(WideToLong(m_reply.GetText())); break;
    case Value::None: break;
    }
}

void CTableImport::ClearTable(int number)
{
    if (!CTableStatusLite(GetDatabase()).ClearLocalTable(static_cast<TableNumber>(number)))
        qWarning("Table %d can't be emptied as the web service asks", number);
}

bool CTableImport::ReadList(const CRowKind& first)
{
    const auto isOfList = [&first](const CRowKind& kind) { return qstrcmp(kind.list, first.list) == 0; };
    while (m_reply.ReadNext()) {
        if (m_reply.IsEnd() && m_reply.IsNamed(first.list))
            return true;
        if (!m_reply.IsStart())
            continue;
        for (const CRowKind* kind = &first; kind != std::end(rowKinds) && isOfList(*kind); ++kind) {
            if (!m_reply.IsNamed(kind->row))
                continue;
            if (!(this->*kind->read)())
                return false;
            break;
        }
    }
    return false;
}

template<class Row, TableNumber Table> bool CTableImport::ReadRow()
{
    Row row;
    if (!m_rows.ReadRow<Row, Table>(row))
        return false;
    // The row is only queued here. The synchronisation asks the store afterwards whether a statement failed.
    static_cast<void>(WriteReceivedTableRow(Table, row));
    m_isUpdated = true;
    return true;
}

bool CTableImport::ReadOptions()
{
    while (m_reply.ReadNext()) {
        if (m_reply.IsEnd() && m_reply.IsNamed("Options"))
            return true;
        if (m_reply.IsStart() && m_reply.IsNamed("Option") && !ReadOption())
            return false;
    }
    return false;
}

bool CTableImport::ReadOption()
{
    std::optional<int> id;
    QString value;
    QString element;
    while (m_reply.ReadNext()) {
        if (m_reply.IsEnd() && m_reply.IsNamed("Option")) {
            if (id)
                WriteProperty(*id, value);
            return true;
        }
        if (!m_reply.IsText())
            element = m_reply.IsStart() ? m_reply.GetValue() : QString();
        else if (element == QLatin1String("ID"))
            id = WideToLong(m_reply.GetText());
        else if (element == QLatin1String("Value"))
            value = m_reply.GetValue();
    }
    return false;
}

bool CTableImport::ReadFrequencies()
{
    QString direction = QStringLiteral("Upload");
    QString element;
    while (m_reply.ReadNext()) {
        if (m_reply.IsEnd() && m_reply.IsNamed("SynchroniseFrequencies"))
            return true;
        if (!m_reply.IsText()) {
            element = m_reply.IsStart() ? m_reply.GetValue() : QString();
            if (m_reply.IsStart() && (m_reply.IsNamed("Download") || m_reply.IsNamed("Upload")))
                direction = element;
            continue;
        }
        for (const auto& frequency : frequencies) {
            if (direction == QLatin1String(frequency.direction) && element == QLatin1String(frequency.time))
                WriteProperty(static_cast<int>(frequency.property),
                    QString::number(WideToLong(m_reply.GetText()) * MSecsPerMinute));
        }
    }
    return false;
}

void CTableImport::WriteProperty(int id, const QString& value)
{
    if (!CPropertyLite(GetDatabase()).WriteProperty(id, value))
        qWarning("Option %d of the web service can't be stored", id);
    m_isUpdated = true;
}

// The error's code stands in an element "Code" or "Nr", or directly inside the error.
void CTableImport::ReadError()
{
    bool isCode = true;
    while (m_reply.ReadNext()) {
        if (m_reply.IsEnd() && m_reply.IsNamed("Error"))
            return;
        if (m_reply.IsStart())
            isCode = m_reply.IsNamed("Code") || m_reply.IsNamed("Nr");
        else if (m_reply.IsText() && isCode)
            m_errorCode = m_reply.GetValue();
    }
}
