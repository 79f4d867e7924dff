#pragma once

#include "model/backend/CStudentCourseScheduleBackend.h"
#include "model/base/CListModel.h"

#include <QPointer>

namespace Zadeve {

class CCourseClass;
class CStudentCourseScheduleModel;

// The students of one class of a lesson, each with a check. Belongs to the lesson's model, the parent. Used on the GUI
// thread.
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

    // The date is that of the lesson. The model is empty until the students are read.
    CStudentCourseScheduleModelCourseClass(CStudentCourseScheduleModel* owner, CCourseClass* courseClass,
        const QDate& date);

    QVariant data(const QModelIndex& index, int role) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;

    // Reading the students takes a while, so the lesson's model only has it done when it needs them. Everybody is
    // checked then.
    void ReadStudents();
    bool AreStudentsRead() const { return m_areStudentsRead; }

    const QString& GetClassName() const { return m_className; }
    const QList<CEntry>& GetEntries() const { return m_entries; }
    bool HasStudents() const { return !m_entries.isEmpty(); }
    // True when at least one student's check has the given value.
    bool HasStudentChecked(bool isChecked) const;
    Qt::CheckState GetCheckState() const { return m_checkState; }
    // Notifies the lesson's model when the state changes.
    void SetCheckState(Qt::CheckState state);

    // These don't notify the lesson's model, which calls them and updates its own row.
    void CheckAll();
    void CheckNone();
    // Checks the students who have a row; everybody when there are no rows, for which no student has to be read.
    void Refresh(const CStudentCourseScheduleBackend::Rows& rows);

protected:
    int CountRows() const override;

private:
    void SetStudentChecked(int row, bool isChecked);
    // Derives the state from the students' checks. A class without students counts as checked.
    Qt::CheckState FindCheckState() const;
    // Sets every student's check without notifying the lesson's model.
    template<class IsChecked> void CheckWhere(IsChecked isChecked);

    CStudentCourseScheduleModel* const m_owner;
    const QPointer<CCourseClass> m_courseClass;
    const QDate m_date;
    bool m_areStudentsRead = false;
    QString m_className;
    QList<CEntry> m_entries;
    Qt::CheckState m_checkState = Qt::Unchecked;
};

} // namespace Zadeve
