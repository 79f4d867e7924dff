#include "store/database/Migrations.h"

#include "store/database/CZadeveSqLiteDB.h"
#include "store/database/Schema.h"
#include "store/tables/CTableStatusLite.h"

#include <vector>

namespace Migrations {

namespace {

struct COperation
{
    enum class Action { Run, Create, Clear, ReadAgain, TellEmptied };

    Action action;
    // The SQL for Run, or the name of the table for Create.
    const char* text = nullptr;
    TableNumber table = TableNumber::None;
};

using Action = COperation::Action;

constexpr COperation Run(const char* sql)
{
    return {Action::Run, sql};
}
constexpr COperation Create(const char* table)
{
    return {Action::Create, table};
}
constexpr COperation Clear(TableNumber table)
{
    return {Action::Clear, nullptr, table};
}
constexpr COperation ReadAgain(TableNumber table)
{
    return {Action::ReadAgain, nullptr, table};
}

struct CStep
{
    // The step applies to files of this version and older.
    int version;
    std::vector<COperation> operations;
};

// In the steps, 0x11D is the user type of a teacher, which used to be 0, and day 42614 is 1 September 2016.
const std::vector<CStep>& GetSteps()
{
    static const std::vector<CStep> steps{
        {0, {Run("ALTER TABLE Info ADD COLUMN TargetType INTEGER DEFAULT NULL;"),
                Run("ALTER TABLE Info ADD COLUMN Target INTEGER DEFAULT NULL;")}},
        // An info without an end belongs to no period, so the agenda would never show it again.
        {1, {Run("ALTER TABLE Info ADD COLUMN EndDate REAL DEFAULT NULL;"),
                Run("UPDATE Info SET EndDate=Date WHERE EndDate IS NULL;")}},
        {2, {Create("TableStatus")}},
        {3, {Run("ALTER TABLE Subject ADD COLUMN ValidFrom REAL;"), Run("ALTER TABLE Subject ADD COLUMN ValidTo REAL;"),
                Run("ALTER TABLE Teacher ADD COLUMN ValidFrom REAL;"),
                Run("ALTER TABLE Teacher ADD COLUMN ValidTo REAL;"), Run("ALTER TABLE Room ADD COLUMN ValidFrom REAL;"),
                Run("ALTER TABLE Room ADD COLUMN ValidTo REAL;"), Run("ALTER TABLE Class ADD COLUMN ValidFrom REAL;"),
                Run("ALTER TABLE Class ADD COLUMN ValidTo REAL;"),
                Run("ALTER TABLE Student ADD COLUMN ValidFrom REAL;"),
                Run("ALTER TABLE Student ADD COLUMN ValidTo REAL;")}},
        {4, {Run("ALTER TABLE KwotelClass ADD COLUMN Titularis INTEGER DEFAULT NULL;"),
                Run("ALTER TABLE KwotelClass ADD COLUMN Titularis2 INTEGER DEFAULT NULL;")}},
        {5, {Run("ALTER TABLE InfoCategory ADD COLUMN Color TEXT DEFAULT NULL;"),
                ReadAgain(TableNumber::InfoCategory)}},
        {6, {Create("UserProperty")}},
        {7, {Create("InfoLink")}},
        {8, {ReadAgain(TableNumber::Student), ReadAgain(TableNumber::StudentClass), ReadAgain(TableNumber::Course),
                ReadAgain(TableNumber::CourseItem), ReadAgain(TableNumber::CourseRoom),
                ReadAgain(TableNumber::CourseSchedule), Run("DELETE FROM Student;"), Run("DELETE FROM StudentClass;"),
                Run("DELETE FROM Course;"), Run("DELETE FROM CourseItem;"), Run("DELETE FROM CourseRoom;"),
                Run("DELETE FROM CourseSchedule;"), {Action::TellEmptied}}},
        {10, {Run("ALTER TABLE TableStatus ADD COLUMN Version INTEGER DEFAULT(0);")}},
        {11, {Run("UPDATE TableStatus SET ReadFrom=42614 WHERE ReadFrom IS NULL;"),
                 Run("UPDATE OR IGNORE TableStatus SET TableID=8 WHERE TableID=0 AND Type=5;")}},
        {12, {Clear(TableNumber::Subject), Clear(TableNumber::Teacher),
                 Run("ALTER TABLE Subject ADD COLUMN Abbreviation TEXT DEFAULT NULL;"),
                 Run("ALTER TABLE Teacher ADD COLUMN Abbreviation TEXT DEFAULT NULL;")}},
        {13, {Create("StudentCourse")}},
        {14, {Clear(TableNumber::CourseItem),
                 Run("ALTER TABLE CourseItem ADD COLUMN Options INTEGER NOT NULL DEFAULT(0);")}},
        {15,
            {Clear(TableNumber::CourseItem), Run("ALTER TABLE CourseItem ADD COLUMN Classpart INTEGER DEFAULT NULL;")}},
        {16, {Clear(TableNumber::StudentCourse),
                 Run("ALTER TABLE StudentCourse ADD COLUMN CourseItem INTEGER NOT NULL DEFAULT(0);")}},
        {17, {Create("UserStudent")}},
        {18, {Run("ALTER TABLE Info ADD COLUMN Opdracht INTEGER DEFAULT NULL;")}},
        {19, {Create("AbsentRegistration"), Create("AbsentType")}},
        {20, {Run("ALTER TABLE KwotelClass ADD COLUMN Schoolyear INTEGER DEFAULT (0);"),
                 Clear(TableNumber::KwotelClass)}},
        {21, {Create("StudentCourseSchedule")}},
        {23, {Create("InfoColor")}},
        {24, {Run("DROP TABLE Course;"), Create("Course"), ReadAgain(TableNumber::Course), Create("WeekCount"),
                 Create("CurrentWeek")}},
        {25, {Run("ALTER TABLE Room ADD COLUMN Abbreviation TEXT DEFAULT NULL;"), Clear(TableNumber::Room)}},
        {26, {Run("ALTER TABLE Course ADD COLUMN ScheduleID INTEGER DEFAULT NULL;"),
                 Run("CREATE INDEX Course_ScheduleID ON Course (ScheduleID);"), Clear(TableNumber::Course),
                 Run("ALTER TABLE Info ADD COLUMN ScheduleID INTEGER DEFAULT NULL;"),
                 Run("DELETE FROM Info WHERE ChangedMode=2;"), ReadAgain(TableNumber::Info)}},
        {27, {Run("ALTER TABLE AbsentRegistration ADD COLUMN ScheduleID INTEGER DEFAULT NULL;"),
                 Run("DELETE FROM AbsentRegistration WHERE ChangedMode=2;"), ReadAgain(TableNumber::AbsentRegistration),
                 Run("CREATE INDEX AbsentRegistration_ScheduleID ON AbsentRegistration (ScheduleID);"),
                 Run("CREATE INDEX Info_ScheduleID ON Info (ScheduleID);")}},
        {28, {Create("CourseColor")}},
        {29, {Create("DefaultInfo")}},
        {30, {Run("ALTER TABLE InfoLink ADD COLUMN ChangedMode INTEGER DEFAULT NULL"),
                 // Links had no ChangedMode of their own, so the links of an unsent info count as unsent too.
                 Run("UPDATE InfoLink SET ChangedMode=0 WHERE ChangedMode IS NULL"
                     " AND InfoID IN (SELECT GlobalID FROM Info WHERE ChangedMode IN (0, 1));"),
                 Run("UPDATE InfoLink SET ChangedMode=2 WHERE ChangedMode IS NULL;"),
                 Run("DELETE FROM Info WHERE ChangedMode=2;"), ReadAgain(TableNumber::Info)}},
        {31, {Clear(TableNumber::InfoLink), Run("DELETE FROM Info WHERE ChangedMode=2;"), ReadAgain(TableNumber::Info),
                 Run("UPDATE Info SET CreatorType=0x11D WHERE CreatorType=0;"),
                 Run("UPDATE Info SET TargetType=0x11D WHERE TargetType=0;"),
                 Run("DELETE FROM DefaultInfo WHERE ChangedMode=2;"), ReadAgain(TableNumber::DefaultInfo),
                 Run("UPDATE DefaultInfo SET CreatorType=0x11D WHERE CreatorType=0;"),
                 Run("DELETE FROM InfoColor WHERE ChangedMode=2;"), ReadAgain(TableNumber::InfoColor),
                 Run("UPDATE OR IGNORE InfoColor SET UserType=0x11D WHERE UserType=0;"),
                 Run("DELETE FROM CourseColor WHERE ChangedMode=2;"), ReadAgain(TableNumber::CourseColor),
                 Run("UPDATE OR IGNORE CourseColor SET UserType=0x11D WHERE UserType=0;")}},
        {32, {Run("DELETE FROM InfoColor WHERE ChangedMode=2;"), ReadAgain(TableNumber::InfoColor),
                 Run("ALTER TABLE InfoColor ADD COLUMN ReadDate REAL DEFAULT NULL;")}},
        {33, {Run("ALTER TABLE Info ADD COLUMN Resource TEXT DEFAULT NULL;"),
                 Run("DELETE FROM Info WHERE ChangedMode=2;"), ReadAgain(TableNumber::Info)}},
        {34, {Run("ALTER TABLE KwotelClass ADD COLUMN Leerjaar INTEGER DEFAULT NULL;"),
                 Clear(TableNumber::KwotelClass)}},
        {36, {Run("ALTER TABLE InfoCategory ADD COLUMN Sequence INTEGER NOT NULL DEFAULT(0);"),
                 ReadAgain(TableNumber::InfoCategory)}},
        {37, {Run("ALTER TABLE Info ADD COLUMN OverrideFrom REAL DEFAULT NULL;"),
                 Run("ALTER TABLE Info ADD COLUMN OverrideTo REAL DEFAULT NULL;"),
                 Run("DELETE FROM Info WHERE ChangedMode=2;"), ReadAgain(TableNumber::Info)}},
    };
    return steps;
}

bool Perform(CZadeveSqLiteDB& database, const COperation& operation)
{
    switch (operation.action) {
    case Action::Run: return Schema::Change(database, operation.text);
    case Action::Create: return Schema::CreateTable(database, operation.text);
    case Action::Clear: return CTableStatusLite(&database).ClearLocalTable(operation.table);
    case Action::ReadAgain: return CTableStatusLite(&database).DeleteTableStatus(operation.table);
    case Action::TellEmptied: break;
    }
    return true;
}

} // namespace

bool Upgrade(CZadeveSqLiteDB& database, int fromVersion, bool& hasEmptiedTables)
{
    // Without a step for the version before, the files of today's planners would lack what a newer schema has.
    Q_ASSERT(GetSteps().back().version == CZadeveSqLiteDB::SchemaVersion - 1);
    hasEmptiedTables = false;
    for (const CStep& step : GetSteps()) {
        if (step.version < fromVersion)
            continue;
        for (const COperation& operation : step.operations) {
            if (!Perform(database, operation))
                return false;
            if (operation.action == Action::TellEmptied)
                hasEmptiedTables = true;
        }
    }
    return true;
}

} // namespace Migrations
