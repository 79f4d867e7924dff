#pragma once

#include "model/info/CInfoStudentTargetModel.h"

#include <QAbstractListModel>

namespace Zadeve {

// The students of one group, each with a check that says whether the info is for him,
// and the group's own check. What a check does to the info is the derived classes'.
class CInfoStudentGroupModel : public QAbstractListModel
{
    Q_OBJECT
    Q_PROPERTY(Qt::CheckState checkState READ GetCheckState WRITE SetCheckState NOTIFY CheckedChanged)
    Q_PROPERTY(bool preferExpanded READ IsPreferExpanded CONSTANT)
    Q_PROPERTY(bool preferParentExpanded READ IsPreferParentExpanded CONSTANT)
public:
    enum Roles { Display = Qt::DisplayRole, CheckState = Qt::CheckStateRole, ModelData = Qt::UserRole, StudentID };

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;
    QHash<int, QByteArray> roleNames() const override;

    virtual Qt::CheckState GetCheckState() const = 0;
    virtual void SetCheckState(Qt::CheckState state) = 0;
    bool IsPreferExpanded() const { return m_isPreferExpanded; }
    bool IsPreferParentExpanded() const { return m_isPreferParentExpanded; }

Q_SIGNALS:
    void CheckedChanged();

protected:
    CInfoStudentGroupModel(CInfo* info, const QList<CStudent*>& students, QObject* parent);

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
