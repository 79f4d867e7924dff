#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "base/strings/QCString.h"
#include "base/time/COleDateTime.h"
#include "model/base/CUserNoQObject.h"

#include <deque>
#include <vector>

// The agenda's objects as a report reads them. They are copies that never change, so pages can be laid out on another
// thread whatever happens to the store. They belong to the print document and point to nothing outside it. A pointer is
// null where there is no such object.
namespace Zadeve {

// The kinds of objects. CPrintObject::FindData and GetDataIndex identify a kind by its number here.
enum class ItemTp { Unknown, Student, Teacher, Day, Hour, CourseHour, Course, Info, InfoCategory, Subject, Class };

template<ItemTp kind> struct CPrintedItem : CExpressionTypedRoot
{
    static constexpr ItemTp Kind = kind;
};

struct CPrintedClass : CPrintedItem<ItemTp::Class>
{
    QCString abbreviation;
};

struct CPrintedSubject : CPrintedItem<ItemTp::Subject>
{
    QCString name;
};

struct CPrintedInfoCategory : CPrintedItem<ItemTp::InfoCategory>
{
    QCString name;
    bool inSurvey = false;
    bool isPrivate = false;
    bool isActivity = false;
};

struct CPrintedStudent : CPrintedItem<ItemTp::Student>
{
    QString GetFullName() const { return name + ' ' + firstName; }

    CUserNoQObject user;
    QCString name;
    QCString firstName;
    const CPrintedClass* schoolClass = nullptr;
};

struct CPrintedTeacher : CPrintedItem<ItemTp::Teacher>
{
    CUserNoQObject user;
    QCString name;
};

struct CPrintedCourse : CPrintedItem<ItemTp::Course>
{
    // A course has one object for each period, and these share the id.
    int id = NoID;
    const CPrintedTeacher* teacher = nullptr;
    const CPrintedSubject* subject = nullptr;
    QCString classNames;
};

struct CPrintedCourseHour : CPrintedItem<ItemTp::CourseHour>
{
    const CPrintedCourse* course = nullptr;
};

struct CPrintedInfo : CPrintedItem<ItemTp::Info>
{
    QCString text;
    const CPrintedInfoCategory* category = nullptr;
    COleDateTime start;
    COleDateTime end;
    bool hasError = false;
};

struct CPrintedDay;

struct CPrintedHour : CPrintedItem<ItemTp::Hour>
{
    COleDateTime start;
    COleDateTime end;
    QCString displayText;
    QCString roomNames;
    const CPrintedCourseHour* courseHour = nullptr;
    const CPrintedCourse* course = nullptr;
    const CPrintedDay* day = nullptr;
    bool hasError = false;
    bool hasInfos = false;
    std::vector<CPrintedInfo> infos;
};

struct CPrintedDay : CPrintedItem<ItemTp::Day>
{
    COleDateTime date;
    std::vector<CPrintedHour> hours;
};

// One user's agenda for the chosen period. It can't be copied, because the hours point to their days.
struct CPrintedAgenda
{
    CPrintedAgenda() = default;
    Q_DISABLE_COPY(CPrintedAgenda)

    std::deque<CPrintedDay> days;
    // Each course is listed once, in the order in which the user begins to follow or teach it.
    std::vector<const CPrintedCourse*> courses;
};

} // namespace Zadeve
