#pragma once

#include "model/base/TableRows.h"

#include <QObject>
#include <QQmlListProperty>

namespace Zadeve {

// A class that takes part in a course. Its students on a date are those chosen for the course, or else those whom the
// course lists by name, or else the whole class. The course owns this object; the in-memory store owns the students.
// Used on the GUI thread.
class CCourseClass : public QObject, public CCourseItem
{
    Q_OBJECT
    Q_PROPERTY(QString abbreviation READ GetAbbreviation CONSTANT)
    Q_PROPERTY(QQmlListProperty<Zadeve::CStudent> students READ GetQmlStudents)
public:
    explicit CCourseClass(QObject* parent = nullptr) : QObject(parent) {}

    // Null when the store doesn't know the class.
    CClass* ResolveClass();
    // The abbreviation as it is stored, "$" included; empty when the class is unknown.
    QString GetAbbreviation();

    bool HasOwnStudentList() const { return options & HasOwnStudents; }

    // The lists are valid until the next call for another date.
    const QList<CStudent*>& GetStudentsOnDate(const QDate& date);
    // The students on the store's current date.
    const QList<CStudent*>& GetCurrentStudents();
    // The students who can be chosen for the course, whether they were chosen or not. The second form takes the store's
    // current date.
    const QList<CStudent*>& GetBaseStudentsOnDate(const QDate& date);
    const QList<CStudent*>& GetBaseStudents();
    // Call this after the stored choice of the course's students changed.
    void ReloadScheduledStudents(const QDate& date);

private:
    // Students read for one date.
    struct CDatedStudents
    {
        bool IsReadFor(const QDate& day) const { return isRead && day == date; }
        void Begin(const QDate& day) { *this = {{}, day, true}; }

        QList<CStudent*> students;
        QDate date;
        bool isRead = false;
    };

    QQmlListProperty<CStudent> GetQmlStudents();
    // The students whom the course lists by name for this class.
    const QList<CStudent*>& GetLinkedStudents(const QDate& date);
    void TakeIntoClass(const QList<CStudent*>& students);

    CClassOrID m_class;
    CDatedStudents m_scheduledStudents;
    // True when students were chosen for the course on the date of m_scheduledStudents.
    bool m_hasScheduledStudents = false;
    CDatedStudents m_linkedStudents;
};

} // namespace Zadeve
