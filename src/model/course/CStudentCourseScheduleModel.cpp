#include "model/course/CStudentCourseScheduleModel.h"

#include "model/course/CCourseHour.h"
#include "model/course/CStudentCourseScheduleModelCourseClass.h"

namespace Zadeve {

CStudentCourseScheduleModel::CStudentCourseScheduleModel(CCourseHour* courseHour, const QDate& date, QObject* parent)
    : QAbstractListModel(parent), m_courseHour(courseHour), m_date(date)
{
    // BODY
}

int CStudentCourseScheduleModel::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_classes.size();
}

QVariant CStudentCourseScheduleModel::data(const QModelIndex&, int) const
{
    // BODY
    return {};
}

bool CStudentCourseScheduleModel::setData(const QModelIndex&, const QVariant&, int)
{
    // BODY
    return false;
}

QHash<int, QByteArray> CStudentCourseScheduleModel::roleNames() const
{
    return {{CheckState, "checkState"}, {Display, "display"}, {ModelData, "modelData"}};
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

bool CStudentCourseScheduleModel::IsCourseCancelled() const
{
    // BODY
    return false;
}

void CStudentCourseScheduleModel::update()
{
    // BODY
}

void CStudentCourseScheduleModel::save()
{
    // BODY
}

void CStudentCourseScheduleModel::checkAllStudents()
{
    // BODY
}

void CStudentCourseScheduleModel::checkNoStudents()
{
    // BODY
}

void CStudentCourseScheduleModel::CheckStateChanged(const CStudentCourseScheduleModelCourseClass*)
{
    // BODY
}

void CStudentCourseScheduleModel::OnStudentCourseScheduleChanged()
{
    update();
    Q_EMIT Changed();
}

} // namespace Zadeve
