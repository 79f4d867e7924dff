#pragma once

#include "model/info/CInfoStudentGroupModel.h"

namespace Zadeve {

// The students whom a course has from one class. Checking them makes single students
// targets. Belongs to QML.
class CInfoStudentTargetModelCourseClass : public CInfoStudentGroupModel
{
    Q_OBJECT
public:
    CInfoStudentTargetModelCourseClass(CCourseClass* courseClass, CInfo* info, const CShownStudents& shownStudents,
        QObject* parent = nullptr);

protected:
    QString GetDisplayText(const CStudent& student) const override;
};

} // namespace Zadeve
