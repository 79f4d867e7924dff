#pragma once

#include "model/info/CInfoStudentGroupModel.h"

namespace Zadeve {

class CKwotelClass;

// The students of a grade-book class. When all are checked the class itself becomes the
// target in their place. A child of its grade level's model.
class CInfoStudentTargetModelClass : public CInfoStudentGroupModel
{
    Q_OBJECT
public:
    CInfoStudentTargetModelClass(CKwotelClass* kwotelClass, CInfo* info, const CShownStudents& shownStudents,
        QObject* parent);

    const CKwotelClass& GetKwotelClass() const { return *m_kwotelClass; }

    Qt::CheckState GetCheckState() const override;
    void SetCheckState(Qt::CheckState state) override;

protected:
    QString GetDisplayText(const CStudent& student) const override;
    bool IsStudentChecked(const CStudent& student) const override;
    void SetStudentChecked(const CStudent& student, bool isChecked) override;

private:
    bool IsClassTarget() const;
    void SetClassChecked(bool isChecked);
    // Replaces the class as a target by all its students except this one.
    void ReplaceClassByOthers(const CStudent& student);

    CKwotelClass* const m_kwotelClass;
};

} // namespace Zadeve
