#include "model/course/CStudentCourseScheduleModelCourseClass.h"

#include "model/course/CCourseClass.h"
#include "model/course/CStudentCourseScheduleModel.h"
#include "model/people/CClass.h"
#include "model/people/CStudent.h"

#include <utility>

namespace Zadeve {

CStudentCourseScheduleModelCourseClass::CStudentCourseScheduleModelCourseClass(CStudentCourseScheduleModel* owner,
    CCourseClass* courseClass, const QDate& date)
    : CListModel(owner, {Display, CheckState}), m_owner(owner), m_courseClass(courseClass), m_date(date)
{
    AddRole(StudentID, "studentID");
    if (const CClass* held = courseClass->ResolveClass())
        m_className = held->GetShownAbbreviation();
}

void CStudentCourseScheduleModelCourseClass::ReadStudents()
{
    if (std::exchange(m_areStudentsRead, true) || !m_courseClass)
        return;
    for (CStudent* student : m_courseClass->GetBaseStudentsOnDate(m_date))
        m_entries.append({student, student->GetFullName(), true});
    if (HasStudents())
        m_checkState = Qt::Checked;
}

int CStudentCourseScheduleModelCourseClass::CountRows() const
{
    return m_entries.size();
}

QVariant CStudentCourseScheduleModelCourseClass::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    const CEntry& entry = m_entries.at(index.row());
    switch (role) {
    case Display: return entry.name;
    case CheckState: return entry.isChecked;
    case StudentID: return entry.student.GetID();
    default: return {};
    }
}

bool CStudentCourseScheduleModelCourseClass::setData(const QModelIndex& index, const QVariant& value, int role)
{
    if (role != CheckState || !index.isValid())
        return false;
    SetStudentChecked(index.row(), value.toBool());
    return true;
}

bool CStudentCourseScheduleModelCourseClass::HasStudentChecked(bool isChecked) const
{
    return std::any_of(m_entries.cbegin(), m_entries.cend(),
        [isChecked](const CEntry& entry) { return entry.isChecked == isChecked; });
}

void CStudentCourseScheduleModelCourseClass::SetStudentChecked(int row, bool isChecked)
{
    if (m_entries.at(row).isChecked == isChecked)
        return;
    m_entries[row].isChecked = isChecked;
    Q_EMIT dataChanged(index(row), index(row), {CheckState});
    SetCheckState(FindCheckState());
}

Qt::CheckState CStudentCourseScheduleModelCourseClass::FindCheckState() const
{
    if (!HasStudentChecked(false))
        return Qt::Checked;
    return HasStudentChecked(true) ? Qt::PartiallyChecked : Qt::Unchecked;
}

void CStudentCourseScheduleModelCourseClass::SetCheckState(Qt::CheckState state)
{
    if (state == m_checkState)
        return;
    m_checkState = state;
    m_owner->CheckStateChanged(this);
}

void CStudentCourseScheduleModelCourseClass::CheckAll()
{
    CheckWhere([](const CEntry&) { return true; });
}
void CStudentCourseScheduleModelCourseClass::CheckNone()
{
    CheckWhere([](const CEntry&) { return false; });
}

void CStudentCourseScheduleModelCourseClass::Refresh(const CStudentCourseScheduleBackend::Rows& rows)
{
    if (rows.isEmpty() && !m_areStudentsRead)
        return;
    ReadStudents();
    CheckWhere([&rows](const CEntry& entry) { return rows.isEmpty() || rows.contains(entry.student.GetID()); });
}

template<class IsChecked> void CStudentCourseScheduleModelCourseClass::CheckWhere(IsChecked isChecked)
{
    if (m_entries.isEmpty())
        return;
    for (CEntry& entry : m_entries)
        entry.isChecked = isChecked(entry);
    m_checkState = FindCheckState();
    Q_EMIT dataChanged(index(0), index(m_entries.size() - 1), {CheckState});
}

} // namespace Zadeve
