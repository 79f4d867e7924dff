#pragma once

#include "model/base/CUserNoQObject.h"
#include "model/base/CValidItemDate.h"
#include "model/base/EntityReferences.h"

#include <optional>
#include <type_traits>

// The rows of the school's tables as plain values: what is read from and written to the
// local store, received from and sent to the web service. They may be made and filled
// on any thread. Entities that screens show are built on them.
//
// VisitColumns names every column once, in the order in which the table is written. A
// visitor has one operation for each kind of value:
//
//   ID            an id; NoID is NULL, but is uploaded as a number if the column's name ends in "Type"
//   Ref           the id of a reference; none is NULL
//   RefOrZero     the same; none is 0
//   ID64          a ScheduleID; NoScheduleID is NULL
//   Bits64        a set of bits, or NULL; kept as the signed number with the same bits
//   Int           a number; NULL reads as 0
//   IntOrMinusOne a number; NULL reads as -1, and -1 is written
//   Date          a date-time; null is NULL
//   Text          a text; an empty one is NULL
//   Guid          a global id
//   Color         a colour; an invalid one is NULL
//   Validity      two columns, ValidFrom and ValidTo
namespace Zadeve {

struct CStudentRow : CNameItem, CFirstNameItem, CCustomIDItem<CIDtp>, CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Text("Name", row.name);
        column.Text("FirstName", row.firstName);
        column.Validity(row);
    }
};

// A student's membership of a grade-book class.
struct CStudentClassItem : CCustomIDItem<CIDtp>, CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.ID("Student", row.student);
        column.Int("SerialNumber", row.serialNumber);
        column.Ref("KwotelClass", row.kwotelClass);
        column.Validity(row);
    }

    CKwotelClassOrID kwotelClass;
    int student = NoID;
    int serialNumber = -1;
};

// A class of the timetable. The part of its abbreviation before a "$" names the grade-book class; the rest tells the
// groups of that class apart.
struct CClassRow : CAbbreviationItem, CCustomIDItem<CIDtp>, CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Text("Abbreviation", row.abbreviation);
        column.Validity(row);
    }
};

// A course: one teacher teaching one subject.
struct CCourseTable : CCustomIDItem<CIDtp>, CValidItemDate, CTeacherRef, CSubjectRef
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.ID64("ScheduleID", row.scheduleID);
        column.Ref("Teacher", row.teacher);
        column.Ref("Subject", row.subject);
        column.Int("WeekOffset", row.weekOffset);
        column.Int("WeekFrequency", row.weekFrequency);
        column.Bits64("Weeks", row.weeks);
        column.Validity(row);
        if constexpr (!std::is_const_v<Row>)
            row.rhythmFrom = row.GetValidFrom();
    }

    // True when the course takes place on that day, going by its validity and its week rhythm.
    bool IsValidOn(const COleDateTime& date) const;

    // The number that all versions of a course share in the school's timetable.
    std::int64_t scheduleID = NoScheduleID;
    // The course takes place every weekFrequency weeks, beginning weekOffset weeks after rhythmFrom.
    int weekOffset = -1;
    int weekFrequency = -1;
    // Bit i is set when the course takes place in week i of the school's week cycle. When present, this overrides the
    // frequency, even if no bit is set.
    std::optional<std::uint64_t> weeks;
    // A copy of the stored ValidFrom, which stays the same when the validity is narrowed. It is not a column.
    COleDateTime rhythmFrom;
};

// One class that takes part in a course.
struct CCourseItem : CCustomIDItem<CIDtp>, CValidItemDate, CCourseTableRef
{
    // This bit of options is set when the course has its own list of students for the class.
    static constexpr int HasOwnStudents = 1;

    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Ref("Course", row.course);
        column.ID("Item", row.item);
        column.ID("Classpart", row.classpart);
        column.Int("Options", row.options);
        column.Validity(row);
    }

    // The id of the class.
    int item = NoID;
    int classpart = NoID;
    int options = 0;
};

// The room of a course in one position of the week grid.
struct CCourseRoomItem : CCustomIDItem<CIDtp>, CValidItemDate, CCourseTableRef, CRoomRef, CWeekHourItem
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Ref("Course", row.course);
        column.IntOrMinusOne("WeekHour", row.weekHour);
        column.Ref("Room", row.room);
        column.Validity(row);
    }
};

// A weekly hour of a course.
struct CCourseScheduleItem : CCustomIDItem<CIDtp>, CValidItemDate, CCourseTableRef, CWeekHourItem
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Ref("Course", row.course);
        column.IntOrMinusOne("WeekHour", row.weekHour);
        column.Validity(row);
    }
};

// An info: an entry that somebody put into an agenda, such as homework, a test, a note or an activity.
struct CInfoRow : CGuidItem, CCourseHourRef
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.Guid("GlobalID", row.globalID);
        column.Ref("CourseSchedule", row.courseHour);
        column.ID64("ScheduleID", row.scheduleID);
        column.ID("Opdracht", row.opdracht);
        column.Date("Date", row.start);
        column.Date("EndDate", row.end);
        column.Date("OverrideFrom", row.overrideFrom);
        column.Date("OverrideTo", row.overrideTo);
        column.Ref("Category", row.category);
        column.Text("Text", row.text);
        column.ID("CreatorType", row.creator.type);
        column.ID("Creator", row.creator.id);
        column.ID("TargetType", row.target.type);
        column.ID("Target", row.target.id);
        column.Text("Resource", row.resource);
        column.Int("ChangedMode", row.changedMode);
        column.Date("Deleted", row.deleted);
    }

    std::int64_t scheduleID = NoScheduleID;
    // The id of an assignment in the grade book. The planner only carries it along.
    int opdracht = NoID;
    CInfoCategoryOrID category;
    QCString text;
    COleDateTime start;
    COleDateTime end;
    // The period in which an activity cancels lessons. A null bound means the info's own start or end.
    COleDateTime overrideFrom;
    COleDateTime overrideTo;
    CUserNoQObject creator;
    // Whom the info is for. A null target means the whole course; several targets are stored as links.
    CUserNoQObject target;
    // A web address that the whole text links to.
    QCString resource;
    int changedMode = ChangedMode::Changed;
    // The moment of deletion; null as long as the info isn't deleted.
    COleDateTime deleted;
};

struct CInfoCategoryRow : CNameItem, CCustomIDItem<CIDtp>, CColorItem
{
    // Bits of options.
    static constexpr int InSurvey = 1;
    static constexpr int Private = 2;
    static constexpr int Activity = 4;
    // The category is left out of the category lists, unless it is an activity.
    static constexpr int NotOffered = 8;
    // An activity of this category cancels the lessons that it covers, even for a teacher who doesn't take part.
    static constexpr int MarksHours = 128;

    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Text("Name", row.name);
        column.Int("Options", row.options);
        column.Color("Color", row.color);
        column.Int("Sequence", row.sequence);
        column.Date("Deleted", row.deleted);
    }

    int options = 0;
    int sequence = 0;
    COleDateTime deleted;
};

// A class as the grade book knows it, for one school year.
struct CKwotelClassRow : CCustomIDItem<CIDtp>, CAbbreviationItem
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Text("Abbreviation", row.abbreviation);
        column.ID("Titularis", row.titularis);
        column.ID("Titularis2", row.titularis2);
        column.Int("Schoolyear", row.schoolyear);
        column.Int("Leerjaar", row.leerjaar);
    }

    // The class's mentors.
    int titularis = NoID;
    int titularis2 = NoID;
    // The calendar year in which the school year starts.
    int schoolyear = 0;
    // The grade level.
    int leerjaar = 0;
};

struct CRoomRow : CAbbreviationItem, CNameItem, CCustomIDItem<CIDtp>, CWeekTimeRef, CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Text("Abbreviation", row.abbreviation);
        column.Text("Name", row.name);
        column.Ref("WeekTime", row.weekTime);
        column.Validity(row);
    }
};

struct CSubjectRow : CNameItem, CAbbreviationItem, CCustomIDItem<CIDtp>, CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Text("Abbreviation", row.abbreviation);
        column.Text("Name", row.name);
        column.Validity(row);
    }
};

struct CTeacherRow : CNameItem, CAbbreviationItem, CCustomIDItem<CIDtp>, CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Text("Abbreviation", row.abbreviation);
        column.Text("Name", row.name);
        column.Validity(row);
    }
};

// One version of the school's week grid.
struct CWeekTime : CCustomIDItem<CIDtp>, CNameItem, CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Text("Name", row.name);
        column.Validity(row);
    }
};

struct CWeekTimeHour;

// A day of a week grid.
struct CWeekTimeDay : CCustomIDItem<CIDtp>, CWeekTimeRef, CNameItem, CAbbreviationItem, CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Ref("WeekTime", row.weekTime);
        column.Text("Name", row.name);
        column.Text("Abbreviation", row.abbreviation);
        column.Int("WeekDay", row.weekDay);
        column.Validity(row);
    }

    int weekDay = 0;
    // The day's hours by hour number, with null where the grid has none. The in-memory store owns them and fills this
    // list once all are read.
    QList<CWeekTimeHour*> hours;
};

// A lesson hour of a week grid.
struct CWeekTimeHour : CCustomIDItem<CIDtp>, CNameItem, CAbbreviationItem, CWeekHourItem, CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Ref("WeekTimeDay", row.weekTimeDay);
        column.Text("Name", row.name);
        column.Text("Abbreviation", row.abbreviation);
        column.IntOrMinusOne("WeekHour", row.weekHour);
        column.IntOrMinusOne("SecondFrom", row.secondFrom);
        column.IntOrMinusOne("SecondTo", row.secondTo);
        column.Validity(row);
    }

    CWeekTimeDayOrID weekTimeDay;
    // Start and end in seconds after midnight; -1 when unknown.
    int secondFrom = -1;
    int secondTo = -1;
};

// One target of an info that has several.
struct CInfoLinkRow : CGuidItem
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.Guid("GlobalID", row.globalID);
        column.Guid("InfoID", row.infoID);
        column.ID("TargetType", row.target.type);
        column.ID("Target", row.target.id);
        column.Int("ChangedMode", row.changedMode);
        column.Date("Deleted", row.deleted);
    }

    CGuid infoID;
    CUserNoQObject target;
    int changedMode = ChangedMode::Changed;
    COleDateTime deleted;
};

// How many weeks the school's week cycle has.
struct CWeekCount : CCustomIDItem<CIDtp>, CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Int("WeekCount", row.weekCount);
        column.Validity(row);
    }

    int weekCount = 1;
};

// Anchors the school's week cycle: weekOffset is the number of the week that contains ValidFrom.
struct CCurrentWeek : CCustomIDItem<CIDtp>, CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Int("WeekOffset", row.weekOffset);
        column.Validity(row);
        column.Date("Deleted", row.deleted);
    }

    // The number of the date's week, counted on from weekOffset without wrapping at the end of the cycle.
    std::int64_t WeekIndex(const COleDateTime& date) const;

    int weekOffset = 0;
    COleDateTime deleted;
};

// A student whom a course lists by name.
struct CStudentCourse : CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("StudentChoice", row.studentChoice);
        column.ID("StudentClass", row.studentClass);
        column.ID("CourseItem", row.courseItem);
        column.Ref("Student", row.student);
        column.Ref("Course", row.course);
        column.Validity(row);
    }

    int studentChoice = NoID;
    int studentClass = NoID;
    int courseItem = NoID;
    CStudentOrID student;
    CCourseOrID course;
};

// A student whom a user follows.
struct CUserStudent : CCustomIDItem<CIDtp>
{
    // This bit of options leaves the student out of the user's list.
    static constexpr int Hidden = 256;

    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.ID("User", row.user);
        column.ID("Student", row.student);
        column.Int("RelationType", row.relationType);
        column.Int("Options", row.options);
    }

    int user = NoID;
    int student = NoID;
    int relationType = 0;
    int options = 0;
};

// The attendance of one student in one lesson.
struct CAbsentRegistrationRow : CGuidItem
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.Guid("GlobalID", row.globalID);
        column.Ref("Student", row.student);
        column.Ref("Type", row.type);
        column.ID("Opdracht", row.opdracht);
        column.ID("Course", row.course);
        column.ID64("ScheduleID", row.scheduleID);
        column.ID("Teacher", row.teacher);
        column.Date("RegistrationTime", row.registrationTime);
        column.Int("ChangedMode", row.changedMode);
    }

    CStudentOrID student;
    CAbsentTypeOrID type;
    int opdracht = NoID;
    int course = NoID;
    std::int64_t scheduleID = NoScheduleID;
    // The grade-book id of whoever registered it.
    int teacher = NoID;
    // The start of the lesson.
    COleDateTime registrationTime;
    int changedMode = ChangedMode::Changed;
};

struct CAbsentTypeRow : CCustomIDItem<CIDtp>, CNameItem
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("ID", row.id);
        column.Int("State", row.state);
        column.Text("Name", row.name);
        column.Date("Deleted", row.deleted);
    }

    // A value of CAbsentType::State.
    int state = 0;
    COleDateTime deleted;
};

// A student follows a course, or one hour of it, for a while. As long as a course has
// no such rows everybody follows it.
struct CStudentCourseSchedule : CValidItemDate
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.Ref("Course", row.course);
        column.RefOrZero("CourseSchedule", row.courseHour);
        column.RefOrZero("Student", row.student);
        column.Validity(row);
        column.Int("ChangedMode", row.changedMode);
    }

    // A row without a student marks a lesson that nobody follows.
    CStudentOrID student;
    CCourseOrID course;
    // A row without a course hour applies to all hours of the course.
    CCourseHourOrID courseHour;
    int changedMode = ChangedMode::Changed;
};

// The colour that one user gave an info, and the moment at which that user read it.
struct CInfoColorRow
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.Guid("InfoID", row.infoID);
        column.ID("UserType", row.user.type);
        column.ID("User", row.user.id);
        column.Color("Color", row.color);
        column.Date("ReadDate", row.readDate);
        column.Int("ChangedMode", row.changedMode);
    }

    CUserNoQObject user;
    CGuid infoID;
    QColor color;
    COleDateTime readDate;
    int changedMode = ChangedMode::Changed;
};

// The colour that one user gave a course.
struct CCourseColorRow
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.ID("Course", row.course);
        column.ID("UserType", row.user.type);
        column.ID("User", row.user.id);
        column.Color("Color", row.color);
        column.Int("ChangedMode", row.changedMode);
    }

    CUserNoQObject user;
    int course = NoID;
    QColor color;
    int changedMode = ChangedMode::Changed;
};

// A text that a user keeps ready for new infos.
struct CDefaultInfoRow : CGuidItem
{
    template<class Row, class Visitor> static void VisitColumns(Row& row, Visitor& column)
    {
        column.Guid("GlobalID", row.globalID);
        column.Ref("Category", row.category);
        column.Text("Text", row.text);
        column.ID("CreatorType", row.creator.type);
        column.ID("Creator", row.creator.id);
        column.Int("ChangedMode", row.changedMode);
        column.Date("Deleted", row.deleted);
    }

    CInfoCategoryOrID category;
    QCString text;
    CUserNoQObject creator;
    int changedMode = ChangedMode::Changed;
    COleDateTime deleted;
};

} // namespace Zadeve
