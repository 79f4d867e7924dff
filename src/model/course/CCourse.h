#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/base/TableRows.h"

#include <QObject>
#include <QQmlListProperty>

#include <memory>

namespace Zadeve {

class CCourseClass;
class CCourseStudentModel;

// A course for the period in which its classes stay the same; the validity is that
// period. Several objects can have one id: compare ids, never pointers. Owned by the
// in-memory store. GUI thread.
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
    // They belong to the course from then on.
    void AddCourseClass(std::unique_ptr<CCourseClass> courseClass);

    // All students, in the order of the classes. Made on first use.
    CCourseStudentModel* GetStudents();
    // The classes' abbreviations, with ", " between them.
    QString GetClassNames() const;

    bool HasClass(int classID) const;
    // Without what follows a "$".
    bool HasClassAbbreviation(const QString& abbreviation) const;
    // Whether a class with its own student list lists the student on the current date.
    bool HasLinkedStudent(int studentID) const;
    // For a teacher: whether somebody else teaches the course.
    bool IsOtherTeachersCourse(const CUserNoQObject& user) const;

    // After the rows that choose the course's students changed.
    void ReloadStudents(const QDate& date);

    QQmlListProperty<CCourseClass> GetQmlCourseClasses();

Q_SIGNALS:
    // Whoever changed those rows tells it, after ReloadStudents.
    void StudentCourseScheduleChanged();

private:
    // Children of the course.
    QList<CCourseClass*> m_courseClasses;
    CCourseStudentModel* m_students = nullptr;
};

} // namespace Zadeve
