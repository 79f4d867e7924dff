#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/base/TableRows.h"

#include <QObject>
#include <QQmlListProperty>

#include <memory>

namespace Zadeve {

class CCourseClass;
class CCourseStudentModel;

// A course for the period in which its classes stay the same; the validity is that period. Several objects can have one
// id: compare ids, never pointers. Owned by the in-memory store. Used on the GUI thread.
class CCourse : public QObject, public CExpressionTypedRoot, public CCourseTable
{
    Q_OBJECT
    Q_PROPERTY(int id READ GetID CONSTANT)
    Q_PROPERTY(Zadeve::CTeacher* teacher READ GetTeacher CONSTANT)
    Q_PROPERTY(Zadeve::CSubject* subject READ GetSubject CONSTANT)
    Q_PROPERTY(QQmlListProperty<Zadeve::CCourseClass> courseClasses READ GetQmlCourseClasses CONSTANT)
    Q_PROPERTY(Zadeve::CCourseStudentModel* students READ GetStudents CONSTANT)
    Q_PROPERTY(QString classNames READ GetClassNames CONSTANT)
public:
    explicit CCourse(QObject* parent = nullptr) : QObject(parent) {}

    int GetID() const { return id; }
    CTeacher* GetTeacher() const;
    CSubject* GetSubject() const;

    const QList<CCourseClass*>& GetCourseClasses() const { return m_courseClasses; }
    // The course takes ownership of the class.
    void AddCourseClass(std::unique_ptr<CCourseClass> courseClass);

    // A model of all the course's students, in the order of the classes. It is created on first use.
    CCourseStudentModel* GetStudents();
    // The classes' abbreviations, with ", " between them.
    QString GetClassNames() const;

    bool HasClass(int classID) const;
    // Compares with the part of each class's abbreviation that comes before a "$".
    bool HasClassAbbreviation(const QString& abbreviation) const;
    // True when one of the course's classes has its own student list, and the student is on it on the current date.
    bool HasLinkedStudent(int studentID) const;
    // True when the student can follow the course on that date, whether he was chosen for it or not.
    bool HasStudentOn(int studentID, const QDate& date) const;
    // True when the user is a teacher and somebody else teaches the course.
    bool IsOtherTeachersCourse(const CUserNoQObject& user) const;

    // Call this after the stored choice of the course's students changed.
    void ReloadStudents(const QDate& date);

    QQmlListProperty<CCourseClass> GetQmlCourseClasses();

Q_SIGNALS:
    // Emitted by whoever changed the stored choice of students, after ReloadStudents.
    void StudentCourseScheduleChanged();

private:
    // The classes and the student model are children of the course.
    QList<CCourseClass*> m_courseClasses;
    CCourseStudentModel* m_students = nullptr;
};

} // namespace Zadeve
