#pragma once

#include "model/base/CListModel.h"
#include "model/info/CInfoStudentTargetModel.h"

namespace Zadeve {

// Lists the students of one group, each with a check that says whether the info is for that student, and has a check
// for the group as a whole. The derived classes decide how a check changes the info's targets.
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
    // Adds this group's targets to shownStudents. True when that added a student whom no earlier group showed, in which
    // case this group should start expanded.
    bool OpenForTargets(QSet<int>& shownStudents) const;
    // Emits dataChanged for the checks of all rows, and then CheckedChanged.
    void TellAllChecks();

    CInfo* const m_info;
    // The in-memory store owns the students.
    const QList<CStudent*> m_students;
    bool m_isPreferExpanded = false;
    bool m_isPreferParentExpanded = false;
};

} // namespace Zadeve
