#pragma once

#include "model/base/CListModel.h"
#include "model/info/CInfoStudentTargetModel.h"

namespace Zadeve {

// Lists the students of one group, each with a check that says whether the info is for that student, and has a check
// for the group as a whole. A student can be a target alone or with his grade-book class. Groups can have students in
// common, so each follows the targets that are chosen in the others.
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

    Qt::CheckState GetCheckState() const { return m_checkState; }
    // Unchecking does nothing unless all students are checked.
    void SetCheckState(Qt::CheckState state);
    bool IsPreferExpanded() const { return m_isPreferExpanded; }
    bool IsPreferParentExpanded() const { return m_isPreferParentExpanded; }

Q_SIGNALS:
    void CheckedChanged();

protected:
    CInfoStudentGroupModel(CInfo* info, const QList<CStudent*>& students, QObject* parent);

    int CountRows() const override;
    virtual QString GetDisplayText(const CStudent& student) const = 0;
    virtual Qt::CheckState FindCheckState() const;
    virtual void CheckStudent(const CStudent& student);
    virtual void CheckAll();
    virtual void UncheckAll();

    // Sets the checks from the info's targets. A derived constructor calls this first.
    void ReadTargets();
    bool IsTarget(const CStudent& student) const;
    // Adds this group's targets to shownStudents. True when that added a student whom no earlier group showed, in which
    // case this group should start expanded.
    bool OpenForTargets(QSet<int>& shownStudents) const;

    CInfo* const m_info;
    // The in-memory store owns the students.
    const QList<CStudent*> m_students;
    bool m_isPreferExpanded = false;
    bool m_isPreferParentExpanded = false;

private:
    void Uncheck(const QList<CStudent*>& students);

    // The ids of the students who are checked.
    QSet<int> m_checked;
    Qt::CheckState m_checkState = Qt::Unchecked;
};

} // namespace Zadeve
