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

// The ids of the targeted students for whom a group already starts expanded. A student expands only the first group
// that lists them, so all models of one dialog share this set.
using CShownStudents = std::shared_ptr<QSet<int>>;

// The model of the dialog that chooses whom an info is for. Every check changes the info at once. QML owns this object
// and the models of the course classes, and none of them may outlive the info. Used on the GUI thread.
class CInfoStudentTargetModel : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CInfoStudentTargetModelLeerjaars* leerjaars READ GetLeerjaars CONSTANT)
public:
    explicit CInfoStudentTargetModel(CInfo* info, QObject* parent = nullptr);

    // The school's classes by grade level (leerjaar). The model is created on first use, as a child of this object.
    CInfoStudentTargetModelLeerjaars* GetLeerjaars();
    // Creates a new model at every call; the caller owns it.
    Q_INVOKABLE Zadeve::CInfoStudentTargetModelCourseClass* getStudentsForCourseClass(
        Zadeve::CCourseClass* courseClass);
    Q_INVOKABLE bool hasAndSetAlreadyShown(Zadeve::CStudent* student);

private:
    CInfo* const m_info;
    const CShownStudents m_shownStudents = std::make_shared<QSet<int>>();
    CInfoStudentTargetModelLeerjaars* m_leerjaars = nullptr;
};

} // namespace Zadeve
