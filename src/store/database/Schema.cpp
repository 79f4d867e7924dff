#include "store/database/Schema.h"

#include "store/database/CZadeveSqLiteDB.h"

#include <algorithm>
#include <cstring>

namespace Schema {

namespace {

constexpr std::array<CTableText, 30> tables{{
    {"Property",
        "CREATE TABLE Property (  ID INTEGER NOT NULL DEFAULT(0),  "
        "Value REAL DEFAULT NULL,  CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"Subject",
        "CREATE TABLE Subject (  ID INTEGER NOT NULL DEFAULT(0),  Abbreviation TEXT DEFAULT NULL,  "
        "Name TEXT DEFAULT NULL,  ValidFrom REAL,  ValidTo REAL,  CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"Teacher",
        "CREATE TABLE Teacher (  ID INTEGER NOT NULL DEFAULT(0),  Abbreviation TEXT DEFAULT NULL,  "
        "Name TEXT DEFAULT NULL,  ValidFrom REAL,  ValidTo REAL,  CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"Room",
        "CREATE TABLE Room (  ID INTEGER NOT NULL DEFAULT(0),  "
        "Abbreviation TEXT DEFAULT NULL,  Name TEXT DEFAULT NULL,  "
        "WeekTime REAL DEFAULT NULL,  ValidFrom REAL,  ValidTo REAL,  CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"Class",
        "CREATE TABLE Class (  ID INTEGER NOT NULL DEFAULT(0),  Abbreviation TEXT DEFAULT NULL,  ValidFrom REAL,  "
        "ValidTo REAL,  CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"StudentClass",
        "CREATE TABLE StudentClass (  ID INTEGER NOT NULL DEFAULT(0),  Student INTEGER NOT NULL,  "
        "SerialNumber INTEGER DEFAULT NULL,  KwotelClass INTEGER NOT NULL,  ValidFrom REAL,  ValidTo REAL,  "
        "CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"Student",
        "CREATE TABLE Student (  ID INTEGER NOT NULL DEFAULT(0),  "
        "Name TEXT DEFAULT NULL,  FirstName TEXT DEFAULT NULL,  "
        "ValidFrom REAL,  ValidTo REAL,  CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"KwotelClass",
        "CREATE TABLE KwotelClass (  ID INTEGER NOT NULL DEFAULT(0),  Abbreviation TEXT DEFAULT NULL,  "
        "Titularis INTEGER DEFAULT NULL,  Titularis2 INTEGER DEFAULT NULL,  Schoolyear INTEGER DEFAULT (0),  "
        "Leerjaar INTEGER NOT NULL,  CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"Course",
        "CREATE TABLE Course (  ID INTEGER NOT NULL DEFAULT(0),  ScheduleID INTEGER DEFAULT NULL,  "
        "Teacher INTEGER DEFAULT NULL,  Subject INTEGER DEFAULT NULL,  WeekFrequency INTEGER DEFAULT NULL,  "
        "WeekOffset INTEGER DEFAULT NULL,  Weeks INTEGER DEFAULT NULL,  ValidFrom REAL DEFAULT NULL,  "
        "ValidTo REAL DEFAULT NULL,  CONSTRAINT ID UNIQUE (ID));",
        "CREATE INDEX Course_ScheduleID ON Course (ScheduleID);"},
    {"CourseItem",
        "CREATE TABLE CourseItem (ID INTEGER NOT NULL,Course INTEGER NOT NULL,Item INTEGER NOT NULL,"
        "Classpart INTEGER DEFAULT NULL,Options INTEGER NOT NULL DEFAULT(0),"
        "ValidFrom REAL,ValidTo REAL,CONSTRAINT ID UNIQUE (ID))",
        nullptr},
    {"CourseSchedule",
        "CREATE TABLE CourseSchedule (ID INTEGER NOT NULL,Course INTEGER NOT NULL,"
        "WeekHour INTEGER NOT NULL,ValidFrom REAL,ValidTo REAL,CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"CourseRoom",
        "CREATE TABLE CourseRoom (ID INTEGER NOT NULL,Course INTEGER,WeekHour INTEGER,"
        "Room INTEGER,ValidFrom REAL,ValidTo REAL,CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"WeekTime",
        "CREATE TABLE WeekTime (ID INTEGER NOT NULL,Name Text default NULL,"
        "ValidFrom REAL,ValidTo REAL,CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"WeekTimeDay",
        "CREATE TABLE WeekTimeDay (ID INTEGER NOT NULL,WeekTime INTEGER NOT NULL,Name Text default NULL,"
        "Abbreviation Text default NULL,WeekDay INTEGER,ValidFrom REAL,ValidTo REAL,CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"WeekTimeHour",
        "CREATE TABLE WeekTimeHour (ID INTEGER NOT NULL,WeekTimeDay INTEGER NOT NULL,"
        "Name Text default NULL,Abbreviation Text default NULL,"
        "WeekHour INTEGER,SecondFrom INTEGER,SecondTo INTEGER,ValidFrom REAL,ValidTo REAL,CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"Info",
        "CREATE TABLE Info (  GlobalID TEXT DEFAULT NULL,  CourseSchedule INTEGER DEFAULT NULL,  "
        "ScheduleID INTEGER DEFAULT NULL,  Opdracht INTEGER DEFAULT NULL,  Date REAL DEFAULT NULL,  "
        "EndDate REAL DEFAULT NULL,  OverrideFrom REAL DEFAULT NULL,  OverrideTo REAL DEFAULT NULL,  "
        "Category INTEGER DEFAULT NULL,  Text TEXT DEFAULT NULL,  CreatorType INTEGER DEFAULT NULL,  "
        "Creator INTEGER DEFAULT NULL,  TargetType INTEGER DEFAULT NULL,  Target INTEGER DEFAULT NULL,  "
        "Resource TEXT DEFAULT NULL,  ChangedMode INTEGER DEFAULT NULL,  Deleted REAL DEFAULT NULL,  "
        "CONSTRAINT GlobalID UNIQUE (GlobalID));",
        "CREATE INDEX Info_ScheduleID ON Info (ScheduleID);"},
    {"InfoCategory",
        "CREATE TABLE InfoCategory (  ID INTEGER NOT NULL DEFAULT(0),  Name TEXT DEFAULT NULL,  "
        "Options INTEGER NOT NULL DEFAULT(1),  Color TEXT DEFAULT NULL,  Sequence INTEGER NOT NULL DEFAULT(0),  "
        "Deleted REAL DEFAULT NULL,  CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"TableStatus",
        "CREATE TABLE TableStatus (  ID INTEGER NOT NULL DEFAULT(0),  Type INTEGER NOT NULL DEFAULT(0),  "
        "TableID INTEGER NOT NULL DEFAULT(0),  ReadFrom REAL DEFAULT NULL,  ReadTo REAL DEFAULT NULL,  "
        "LastReadDate REAL DEFAULT NULL,  ReadSession INTEGER DEFAULT NULL,  LocalLastReadDate REAL DEFAULT NULL,  "
        "Version INTEGER DEFAULT(0),  CONSTRAINT ID UNIQUE (Type, ID, TableID));",
        nullptr},
    {"UserProperty",
        "CREATE TABLE UserProperty (  User INTEGER NOT NULL DEFAULT(0),  ID INTEGER NOT NULL DEFAULT(0),  "
        "Value TEXT DEFAULT NULL,  CONSTRAINT UserID UNIQUE (User, ID));",
        nullptr},
    {"InfoLink",
        "CREATE TABLE InfoLink (  GlobalID TEXT DEFAULT NULL,  InfoID TEXT DEFAULT NULL,  "
        "TargetType INTEGER DEFAULT NULL,  Target INTEGER DEFAULT NULL,  ChangedMode INTEGER DEFAULT NULL,  "
        "Deleted REAL DEFAULT NULL,  CONSTRAINT GlobalID UNIQUE (GlobalID));",
        "CREATE INDEX InfoID ON InfoLink (InfoID);"},
    {"StudentCourse",
        "CREATE TABLE StudentCourse (  StudentChoice INTEGER NOT NULL DEFAULT(0),  "
        "StudentClass INTEGER NOT NULL DEFAULT(0),  CourseItem INTEGER NOT NULL DEFAULT(0),  "
        "Student INTEGER NOT NULL DEFAULT(0),  Course INTEGER NOT NULL DEFAULT(0),  ValidFrom REAL,  ValidTo REAL,  "
        "CONSTRAINT ID UNIQUE (StudentChoice, StudentClass, Course));",
        nullptr},
    {"UserStudent",
        "CREATE TABLE UserStudent (  ID INTEGER NOT NULL DEFAULT(0),  User INTEGER NOT NULL DEFAULT(0),  "
        "Student INTEGER NOT NULL DEFAULT(0),  RelationType INTEGER NOT NULL DEFAULT(0),  "
        "Options INTEGER NOT NULL DEFAULT(0),  CONSTRAINT ID UNIQUE (ID));",
        nullptr},
    {"AbsentRegistration",
        "CREATE TABLE AbsentRegistration ( GlobalID TEXT DEFAULT NULL, "
        "Student INTEGER NOT NULL, Type INTEGER NOT NULL, "
        "Opdracht INTEGER DEFAULT NULL, Course INTEGER DEFAULT NULL, ScheduleID INTEGER DEFAULT NULL, "
        "Teacher INTEGER DEFAULT NULL, RegistrationTime REAL NOT NULL, ChangedMode INTEGER DEFAULT NULL, "
        "CONSTRAINT ID UNIQUE(GlobalID), CONSTRAINT Registration UNIQUE (`Course`, `Teacher`, `Student`, "
        "`RegistrationTime`));",
        "CREATE INDEX AbsentRegistration_ScheduleID ON AbsentRegistration (ScheduleID);"},
    {"AbsentType",
        "CREATE TABLE AbsentType (  ID INTEGER NOT NULL DEFAULT(0),  State INTEGER NOT NULL,  Name TEXT DEFAULT NULL,  "
        "Deleted REAL DEFAULT NULL,  CONSTRAINT ID UNIQUE (`ID`));",
        nullptr},
    {"StudentCourseSchedule",
        "CREATE TABLE StudentCourseSchedule (  Course INTEGER NOT NULL,  CourseSchedule INTEGER NOT NULL default (0),  "
        "Student INTEGER NOT NULL,  ValidFrom REAL NOT NULL,  ValidTo REAL default NULL,  "
        "ChangedMode INTEGER DEFAULT NULL,  CONSTRAINT ID UNIQUE (Course, CourseSchedule, ValidFrom, Student));",
        nullptr},
    {"InfoColor",
        "CREATE TABLE InfoColor (  InfoID TEXT NOT NULL,  UserType INTEGER NOT NULL,  User INTEGER NOT NULL,  "
        "Color TEXT DEFAULT NULL,  ReadDate REAL DEFAULT NULL,  ChangedMode INTEGER DEFAULT NULL,  "
        "CONSTRAINT GlobalID UNIQUE (UserType, User, InfoID));",
        nullptr},
    {"CourseColor",
        "CREATE TABLE CourseColor (  Course INTEGER NOT NULL,  UserType INTEGER NOT NULL,  User INTEGER NOT NULL,  "
        "Color TEXT DEFAULT NULL,  ChangedMode INTEGER DEFAULT NULL,  CONSTRAINT GlobalID UNIQUE (UserType, User, "
        "Course));",
        nullptr},
    {"WeekCount",
        "CREATE TABLE WeekCount (  ID INTEGER NOT NULL DEFAULT(0),  WeekCount INTEGER DEFAULT 1,  "
        "ValidFrom REAL NOT NULL,  ValidTo REAL DEFAULT NULL,  CONSTRAINT ID UNIQUE (ID));",
        "CREATE INDEX WeekCountValidFrom ON WeekCount(ValidFrom);"},
    {"CurrentWeek",
        "CREATE TABLE CurrentWeek (  ID INTEGER NOT NULL DEFAULT(0),  WeekOffset INTEGER DEFAULT 0,  "
        "ValidFrom REAL NOT NULL,  ValidTo REAL DEFAULT NULL,  Deleted REAL DEFAULT NULL,  CONSTRAINT ID UNIQUE (ID));",
        "CREATE INDEX CurrentWeekValidFrom ON CurrentWeek(ValidFrom) WHERE Deleted IS NULL;"},
    {"DefaultInfo",
        "CREATE TABLE DefaultInfo (  GlobalID TEXT DEFAULT NULL,  Category INTEGER DEFAULT NULL,  "
        "Text TEXT DEFAULT NULL,  CreatorType INTEGER DEFAULT NULL,  Creator INTEGER DEFAULT NULL,  "
        "ChangedMode INTEGER DEFAULT NULL,  Deleted REAL DEFAULT NULL,  CONSTRAINT GlobalID UNIQUE (GlobalID));",
        nullptr},
}};

bool CreateTable(CZadeveSqLiteDB& database, const CTableText& table)
{
    return Change(database, table.create) && (!table.createIndex || Change(database, table.createIndex));
}

} // namespace

const std::array<CTableText, 30>& GetTables()
{
    return tables;
}

const CTableText& GetTable(const char* name)
{
    return *std::find_if(tables.begin(), tables.end(),
        [name](const CTableText& table) { return std::strcmp(table.name, name) == 0; });
}

bool Create(CZadeveSqLiteDB& database)
{
    return std::all_of(tables.begin(), tables.end(),
        [&database](const CTableText& table) { return CreateTable(database, table); });
}

bool CreateTable(CZadeveSqLiteDB& database, const char* name)
{
    return CreateTable(database, GetTable(name));
}

bool Change(CZadeveSqLiteDB& database, const char* sql)
{
    return database.Execute(QString::fromLatin1(sql)) || IsAlreadyMade(database.GetErrorMessage());
}

bool IsAlreadyMade(const QString& message)
{
    return message.startsWith(QLatin1String("duplicate column name"))
           || message.endsWith(QLatin1String("already exists"));
}

} // namespace Schema
