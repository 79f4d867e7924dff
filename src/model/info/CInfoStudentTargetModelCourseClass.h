#pragma once

#include "model/info/CInfoStudentGroupModel.h"

namespace Zadeve {

// The students whom a course has from one class. The targets are always single
// students. Belongs to QML.
class CInfoStudentTargetModelCourseClass : public CInfoStudentGroupModel
{
    Q_OBJECT
public:
    CInfoStudentTargetModelCourseClass(CCourseClass* courseClass, CInfo* info, const CShownStudents& shownStudents,
        QObject* parent = nullptr);

    Qt::CheckState GetCheckState() const override { return m_checkState; }
    void SetCheckState(Qt::CheckState state) override;

protected:
    QString GetDisplayText(const CStudent& student) const override;
    bool IsStudentChecked(const CStudent& student) const override { return IsTarget(student); }
    void SetStudentChecked(const CStudent& student, bool isChecked) override;

private:
    void SetAllChecked(bool isChecked);
    Qt::CheckState StateOfTargets() const;

    Qt::CheckState m_checkState = Qt::Unchecked;
};

} // namespace Zadeve
