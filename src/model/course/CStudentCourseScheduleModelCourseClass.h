#pragma once

#include "model/backend/CStudentCourseScheduleBackend.h"
#include "model/base/CListModel.h"

namespace Zadeve {

class CCourseClass;
class CStudentCourseScheduleModel;

// The students of one class of a lesson, each with a check. Belongs to the lesson's
// model, the parent. GUI thread.
class CStudentCourseScheduleModelCourseClass : public CListModel
{
    Q_OBJECT
public:
    enum Roles { StudentID = Qt::UserRole };

    struct CEntry
    {
        CStudentOrID student;
        QString name;
        bool isChecked = false;
    };

    CStudentCourseScheduleModelCourseClass(CStudentCourseScheduleModel* owner, CCourseClass* courseClass);

    QVariant data(const QModelIndex& index, int role) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;

    const QString& GetClassName() const { return m_className; }
    const QList<CEntry>& GetEntries() const { return m_entries; }
    bool HasStudents() const { return !m_entries.isEmpty(); }
    // Whether somebody is checked, or somebody isn't.
    bool HasStudentChecked(bool isChecked) const;
    Qt::CheckState GetCheckState() const { return m_checkState; }
    // Tells the owner.
    void SetCheckState(Qt::CheckState state);

    // The owner tells about its row itself.
    void CheckAll();
    void CheckNone();
    // Checks the students who have a row; everybody when there are no rows.
    void Refresh(const CStudentCourseScheduleBackend::Rows& rows);

protected:
    int CountRows() const override;

private:
    void SetStudentChecked(int row, bool isChecked);
    // By the entries; without students everybody is.
    Qt::CheckState FindCheckState() const;
    // The owner tells about its row itself.
    template<class IsChecked> void CheckWhere(IsChecked isChecked);

    CStudentCourseScheduleModel* const m_owner;
    QString m_className;
    QList<CEntry> m_entries;
    Qt::CheckState m_checkState = Qt::Unchecked;
};

} // namespace Zadeve
