#pragma once

#include "model/info/CInfoStudentGroupModel.h"

namespace Zadeve {

class CKwotelClass;

// The students of a grade-book class. When all are checked here, the class itself becomes
// the target in their place. A child of its grade level's model.
class CInfoStudentTargetModelClass : public CInfoStudentGroupModel
{
    Q_OBJECT
public:
    CInfoStudentTargetModelClass(CKwotelClass* kwotelClass, CInfo* info, const CShownStudents& shownStudents,
        QObject* parent);

    const CKwotelClass& GetKwotelClass() const { return *m_kwotelClass; }

protected:
    QString GetDisplayText(const CStudent& student) const override;
    Qt::CheckState FindCheckState() const override;
    void CheckStudent(const CStudent& student) override;
    void CheckAll() override;
    void UncheckAll() override;

private:
    bool IsClassTarget() const;

    CKwotelClass* const m_kwotelClass;
};

} // namespace Zadeve
