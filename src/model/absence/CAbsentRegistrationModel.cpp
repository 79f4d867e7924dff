#include "model/absence/CAbsentRegistrationModel.h"

#include "model/course/CCourse.h"
#include "model/course/CCourseHour.h"
#include "model/people/CStudent.h"

namespace Zadeve {

CAbsentRegistrationModel::CAbsentRegistrationModel(CCourse* course, CCourseHour* courseHour, const COleDateTime& start, const COleDateTime& end, QObject* parent)
    : QAbstractListModel(parent), m_course(course), m_courseHour(courseHour), m_start(start), m_end(end)
{
    Reload();
}

int CAbsentRegistrationModel::rowCount(const QModelIndex& parent) const
{
    return parent.isValid() ? 0 : m_registrations.size();
}

QVariant CAbsentRegistrationModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    CAbsentRegistration* const registration = m_registrations.at(index.row());
    const CStudent* student = registration->GetStudent();
    if (role == Display)
        return student ? student->GetFullNameWithClass() : QString();
    return role == ModelData ? QVariant::fromValue(registration) : QVariant();
}

QHash<int, QByteArray> CAbsentRegistrationModel::roleNames() const
{
    return {{Display, "display"}, {ModelData, "modelData"}};
}

void CAbsentRegistrationModel::update() { Reload(); }

void CAbsentRegistrationModel::setTypeForAll(CAbsentType* type)
{
    for (CAbsentRegistration* registration : qAsConst(m_registrations))
        registration->SetType(type);
}

void CAbsentRegistrationModel::save()
{
    // BODY
}

void CAbsentRegistrationModel::Reload()
{
    // BODY
}

void CAbsentRegistrationModel::SetTimes(const COleDateTime&, const COleDateTime&)
{
    // BODY
}

void CAbsentRegistrationModel::AppendRegistration(std::unique_ptr<CAbsentRegistration>)
{
    // BODY
}

} // namespace Zadeve
