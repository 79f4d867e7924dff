#pragma once

#include "model/base/CListModel.h"
#include "model/info/CInfoStudentTargetModel.h"

namespace Zadeve {

// The students of one group, each with a check that says whether the info is for him,
// and the group's own check. What a check does to the info is the derived classes'.
class CInfoStudentGroupModel : public CListModel
{
    Q_OBJECT
    Q_PROPERTY(Qt::CheckState checkState READ GetCheckState WRITE SetCheckState NOTIFY CheckedChanged)
    Q_PROPERTY(bool preferExpanded READ IsPreferExpanded CONSTANT)
    Q_PROPERTY(bool preferParentExpanded READ IsPreferParentExpanded CONSTANT)
public:
    enum Roles { StudentID = ModelData + 1 };

    QVariant data(const QModelIndex& index, int role) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;

    virtual Qt::CheckState GetCheckState() const = 0;
    virtual void SetCheckState(Qt::CheckState state) = 0;
    bool IsPreferExpanded() const { return m_isPreferExpanded; }
    bool IsPreferParentExpanded() const { return m_isPreferParentExpanded; }

Q_SIGNALS:
    void CheckedChanged();

protected:
    CInfoStudentGroupModel(CInfo* info, const QList<CStudent*>& students, QObject* parent);

    int CountRows() const override;
    virtual QString GetDisplayText(const CStudent& student) const = 0;
    virtual bool IsStudentChecked(const CStudent& student) const = 0;
    virtual void SetStudentChecked(const CStudent& student, bool isChecked) = 0;

    bool IsTarget(const CStudent& student) const;
    int CountTargets() const;
    void RemoveAllTargets();
    // Whether a student is a target who hasn't opened another group; he opens this one.
    bool OpenForTargets(QSet<int>& shownStudents) const;
    // Tells that every row's check may have changed, then CheckedChanged.
    void TellAllChecks();

    CInfo* const m_info;
    // The store's.
    const QList<CStudent*> m_students;
    bool m_isPreferExpanded = false;
    bool m_isPreferParentExpanded = false;
};

} // namespace Zadeve
