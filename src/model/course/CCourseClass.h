#pragma once

#include "model/base/TableRows.h"

#include <QObject>
#include <QQmlListProperty>

namespace Zadeve {

// A class that takes part in a course, with the course's students who come from it on a
// date: those chosen for the course, or else those the course lists by name, or else
// the whole class. Owned by its course. The students are the store's. GUI thread.
class CCourseClass : public QObject, public CCourseItem
{
    Q_OBJECT
    Q_PROPERTY(QString abbreviation READ GetAbbreviation CONSTANT)
    Q_PROPERTY(QQmlListProperty<Zadeve::CStudent> students READ GetQmlStudents)
public:
    explicit CCourseClass(QObject* parent = nullptr) : QObject(parent) {}

    // Null when the store doesn't know the class.
    CClass* ResolveClass();
    // As stored, a "$" included; empty without a class.
    QString GetAbbreviation();

    bool HasOwnStudentList() const { return options & HasOwnStudents; }

    // The lists are valid until the next call for another date.
    const QList<CStudent*>& GetStudentsOnDate(const QDate& date);
    // For the store's current date.
    const QList<CStudent*>& GetCurrentStudents();
    // The same without the choice for the course: who can be chosen.
    const QList<CStudent*>& GetBaseStudents();
    // After the rows that choose the course's students changed.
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
    const QList<CStudent*>& GetBaseStudentsOnDate(const QDate& date);
    // Those whom the course lists by name.
    const QList<CStudent*>& GetLinkedStudents(const QDate& date);
    void TakeIntoClass(const QList<CStudent*>& students);

    CClassOrID m_class;
    CDatedStudents m_scheduledStudents;
    // The course had chosen students on the date of m_scheduledStudents.
    bool m_hasScheduledStudents = false;
    CDatedStudents m_linkedStudents;
};

} // namespace Zadeve
