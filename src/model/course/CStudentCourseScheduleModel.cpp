#include "model/course/CStudentCourseScheduleModel.h"

#include "base/core/IsGuiThread.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CSaveTransaction.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseHour.h"
#include "model/course/CStudentCourseScheduleModelCourseClass.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CLogin.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CStudentCourseScheduleModel::CStudentCourseScheduleModel(CCourseHour* courseHour, const QDate& date, QObject* parent)
    : CListModel(parent, {Display, CheckState, ModelData}), m_courseHour(courseHour), m_date(date)
{
    CCourse* const course = courseHour ? courseHour->GetCourse() : nullptr;
    if (!course || !CZadeveData::GetCurrent()->GetLogin()->GetUser()->IsTeacher())
        return;
    connect(course, &CCourse::StudentCourseScheduleChanged, this,
        &CStudentCourseScheduleModel::OnStudentCourseScheduleChanged, Qt::DirectConnection);
    for (CCourseClass* courseClass : course->GetCourseClasses())
        m_classes.append(new CStudentCourseScheduleModelCourseClass(this, courseClass, m_date));
    update();
}

const QList<CStudentCourseScheduleModelCourseClass*>& CStudentCourseScheduleModel::GetClasses() const
{
    for (CStudentCourseScheduleModelCourseClass* courseClass : m_classes)
        courseClass->ReadStudents();
    return m_classes;
}

int CStudentCourseScheduleModel::CountRows() const
{
    return m_classes.size();
}

QVariant CStudentCourseScheduleModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    CStudentCourseScheduleModelCourseClass* const courseClass = GetClasses().at(index.row());
    switch (role) {
    case Display: return courseClass->GetClassName();
    case CheckState: return static_cast<int>(courseClass->GetCheckState());
    case ModelData: return QVariant::fromValue(courseClass);
    default: return {};
    }
}

bool CStudentCourseScheduleModel::setData(const QModelIndex& index, const QVariant& value, int role)
{
    if (role != CheckState || !index.isValid())
        return false;
    CStudentCourseScheduleModelCourseClass* const courseClass = GetClasses().at(index.row());
    const auto state = static_cast<Qt::CheckState>(value.toInt());
    if (state == courseClass->GetCheckState())
        return true;
    if (state == Qt::Checked)
        courseClass->CheckAll();
    else if (state == Qt::Unchecked)
        courseClass->CheckNone();
    courseClass->SetCheckState(state);
    TellRows(index.row(), index.row());
    return true;
}

void CStudentCourseScheduleModel::SetApplyMode(ApplyMode mode)
{
    if (mode == m_applyMode)
        return;
    m_applyMode = mode;
    Q_EMIT ApplyModeChanged();
}

void CStudentCourseScheduleModel::SetOverwriteCourseSchedules(bool overwrite)
{
    if (overwrite == m_isOverwriteCourseSchedules)
        return;
    m_isOverwriteCourseSchedules = overwrite;
    Q_EMIT OverwriteCourseSchedulesChanged();
}

bool CStudentCourseScheduleModel::HasStudents() const
{
    const QList<CStudentCourseScheduleModelCourseClass*>& classes = GetClasses();
    return std::any_of(classes.cbegin(), classes.cend(),
        [](const auto* courseClass) { return courseClass->HasStudents(); });
}

bool CStudentCourseScheduleModel::HasStudentChecked(bool isChecked) const
{
    const QList<CStudentCourseScheduleModelCourseClass*>& classes = GetClasses();
    return std::any_of(classes.cbegin(), classes.cend(),
        [isChecked](const auto* courseClass) { return courseClass->HasStudentChecked(isChecked); });
}

bool CStudentCourseScheduleModel::IsCourseCancelled() const
{
    // Every lesson on the screen asks this. Students who weren't read all follow the lesson, so they needn't be.
    const bool isAnyRead = std::any_of(m_classes.cbegin(), m_classes.cend(),
        [](const auto* courseClass) { return courseClass->AreStudentsRead(); });
    return isAnyRead && HasStudents() && IsNobodyChecked();
}

void CStudentCourseScheduleModel::CheckStateChanged(const CStudentCourseScheduleModelCourseClass* courseClass)
{
    const int row = m_classes.indexOf(const_cast<CStudentCourseScheduleModelCourseClass*>(courseClass));
    TellRows(row, row);
}

void CStudentCourseScheduleModel::TellRows(int first, int last)
{
    if (first <= last)
        Q_EMIT dataChanged(index(first), index(last), {CheckState});
}

void CStudentCourseScheduleModel::checkAllStudents()
{
    for (CStudentCourseScheduleModelCourseClass* courseClass : GetClasses())
        courseClass->CheckAll();
    TellRows(0, m_classes.size() - 1);
}

void CStudentCourseScheduleModel::checkNoStudents()
{
    for (CStudentCourseScheduleModelCourseClass* courseClass : GetClasses())
        courseClass->CheckNone();
    TellRows(0, m_classes.size() - 1);
}

void CStudentCourseScheduleModel::OnStudentCourseScheduleChanged()
{
    update();
    Q_EMIT Changed();
}

void CStudentCourseScheduleModel::update()
{
    SetOverwriteCourseSchedules(false);
    if (m_classes.isEmpty() || !m_courseHour)
        return;
    CStudentCourseScheduleBackend::Rows rows;
    SetApplyMode(ReadRows(rows));
    for (CStudentCourseScheduleModelCourseClass* courseClass : qAsConst(m_classes))
        courseClass->Refresh(rows);
    TellRows(0, m_classes.size() - 1);
}

CStudentCourseScheduleModel::ApplyMode CStudentCourseScheduleModel::ReadRows(
    CStudentCourseScheduleBackend::Rows& rows) const
{
    const std::unique_ptr<CStudentCourseScheduleBackend> backend = CreateStudentCourseScheduleBackend();
    const COleDateTime date = StartOfDay(m_date);
    backend->LoadForHourOnDate(date, m_courseHour->course, CCourseHourOrID(m_courseHour->id), rows);
    if (rows.isEmpty()) {
        backend->LoadForHourOnDate(date, m_courseHour->course, {}, rows);
        return ApplyMode::Course;
    }
    const bool isOnce = std::all_of(rows.cbegin(), rows.cend(),
        [this](const CStudentCourseSchedule& row) { return IsOnlyAroundDate(row); });
    return isOnce ? ApplyMode::Once : ApplyMode::Hour;
}

bool CStudentCourseScheduleModel::IsOnlyAroundDate(const CStudentCourseSchedule& row) const
{
    const QDate from = row.GetValidFrom().GetDate();
    const QDate to = row.GetValidTo().GetDate();
    return !to.isNull() && from >= m_date.addDays(-6) && to <= m_date.addDays(6);
}

bool CStudentCourseScheduleModel::save()
{
    Q_ASSERT(IsGuiThread());
    const QPointer<CCourse> course = m_courseHour ? m_courseHour->GetCourse() : nullptr;
    if (!course)
        return false;
    if (!HasStudents())
        return true;
    const std::unique_ptr<CSaveTransaction> transaction = BeginSave();
    if (!WriteChoice(course.data()) || !transaction->Commit())
        return false;
    // A course has several objects, and lists, hours and screens may each hold another one.
    for (CCourse* version : CZadeveData::GetCurrent()->FindVersions(course->id)) {
        version->ReloadStudents(m_date);
        Q_EMIT version->StudentCourseScheduleChanged();
    }
    return true;
}

bool CStudentCourseScheduleModel::WriteChoice(const CCourseOrID& course) const
{
    const std::unique_ptr<CStudentCourseScheduleBackend> backend = CreateStudentCourseScheduleBackend();
    const COleDateTime date = StartOfDay(m_date);
    const CCourseHourOrID hour(m_courseHour->id);
    CStudentCourseSchedule made;
    made.course = course;

    if (m_applyMode == ApplyMode::Course) {
        if (IsEverybodyChecked())
            return CloseChoice(*backend, course);
        const bool isClosed = m_isOverwriteCourseSchedules ? backend->CloseCourseHours(date, course)
                                                           : backend->CloseCourseHour(date, course, hour);
        if (!isClosed)
            return false;
    } else {
        made.courseHour = hour;
    }
    if (m_applyMode != ApplyMode::Once && !backend->CloseLaterRows(date, course, made.courseHour))
        return false;
    made.SetValidFrom(date);
    if (m_applyMode == ApplyMode::Once)
        made.SetValidTo(AddDays(date, 6));
    return SaveStudents(*backend, made);
}

bool CStudentCourseScheduleModel::CloseChoice(CStudentCourseScheduleBackend& backend, const CCourseOrID& course) const
{
    const COleDateTime date = StartOfDay(m_date);
    if (m_isOverwriteCourseSchedules)
        return backend.CloseCourse(date, course);
    return backend.CloseCourseHour(date, course, CCourseHourOrID(m_courseHour->id))
           && backend.CloseCourseHour(date, course, {});
}

bool CStudentCourseScheduleModel::SaveStudents(CStudentCourseScheduleBackend& backend,
    const CStudentCourseSchedule& made) const
{
    CStudentCourseScheduleBackend::Rows rows;
    backend.LoadForHourOnDate(made.GetValidFrom(), made.course, made.courseHour, rows);
    CStudentCourseSchedule ofStudent = made;
    for (const CStudentCourseScheduleModelCourseClass* courseClass : GetClasses()) {
        for (const CStudentCourseScheduleModelCourseClass::CEntry& entry : courseClass->GetEntries()) {
            ofStudent.student = entry.student;
            if (!SaveStudent(backend, rows, ofStudent, entry.isChecked))
                return false;
        }
    }
    // A row without a student marks a lesson that nobody follows.
    return SaveStudent(backend, rows, made, IsNobodyChecked());
}

bool CStudentCourseScheduleModel::SaveStudent(CStudentCourseScheduleBackend& backend,
    const CStudentCourseScheduleBackend::Rows& rows, CStudentCourseSchedule made, bool isChecked) const
{
    const auto found = rows.constFind(made.student.GetID());
    if (found == rows.constEnd())
        return !isChecked || backend.WriteRow(made);

    CStudentCourseSchedule row = *found;
    const bool isOnce = m_applyMode == ApplyMode::Once;
    if (!isChecked) {
        // A student who is left out of this lesson alone gets a new row that resumes next week.
        const COleDateTime nextWeek = AddDays(made.GetValidFrom(), 7);
        if (isOnce && (row.GetValidTo().IsNull() || nextWeek <= row.GetValidTo())) {
            made.SetValidFrom(nextWeek);
            made.SetValidTo(row.GetValidTo());
            if (!backend.WriteRow(made))
                return false;
        }
        return EndRow(backend, row);
    }
    if (isOnce || row.GetValidTo().IsNull())
        return true;
    row.SetValidTo({});
    row.changedMode = ChangedMode::Changed;
    return backend.WriteRow(row);
}

bool CStudentCourseScheduleModel::EndRow(CStudentCourseScheduleBackend& backend, CStudentCourseSchedule row) const
{
    row.SetValidTo(StartOfDay(m_date.addDays(-1)));
    row.changedMode = ChangedMode::Changed;
    return backend.WriteRow(row);
}

} // namespace Zadeve
