#pragma once

#include <QObject>
#include <QSet>

#include <memory>

namespace Zadeve {

class CCourseClass;
class CInfo;
class CInfoStudentTargetModelCourseClass;
class CInfoStudentTargetModelLeerjaars;
class CStudent;

// The students whose targeting already opened a group: each opens the first that lists
// him. Shared by all models of one dialog.
using CShownStudents = std::shared_ptr<QSet<int>>;

// Behind the dialog that chooses whom an info is for. Every check changes the info at
// once. Made for QML, which owns it and the course-class models; none may outlive the
// info. GUI thread.
class CInfoStudentTargetModel : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CInfoStudentTargetModelLeerjaars* leerjaars READ GetLeerjaars CONSTANT)
public:
    explicit CInfoStudentTargetModel(CInfo* info, QObject* parent = nullptr);

    // The school's classes by grade level. Made on first use; a child.
    CInfoStudentTargetModelLeerjaars* GetLeerjaars();
    // A new model at every call.
    Q_INVOKABLE Zadeve::CInfoStudentTargetModelCourseClass* getStudentsForCourseClass(Zadeve::CCourseClass* courseClass);
    Q_INVOKABLE bool hasAndSetAlreadyShown(Zadeve::CStudent* student);

private:
    CInfo* const m_info;
    const CShownStudents m_shownStudents = std::make_shared<QSet<int>>();
    CInfoStudentTargetModelLeerjaars* m_leerjaars = nullptr;
};

} // namespace Zadeve
