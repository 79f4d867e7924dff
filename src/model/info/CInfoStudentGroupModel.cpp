#include "model/info/CInfoStudentGroupModel.h"

#include "model/info/CInfo.h"
#include "model/info/CInfoLink.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CStudent.h"

namespace Zadeve {

namespace {

// The grade-book classes that the info is for as a whole.
QList<CKwotelClass*> TargetedClasses(CInfo& info)
{
    QList<CKwotelClass*> classes;
    const auto add = [&classes](const CUserNoQObject& target) {
        if (CKwotelClass* held = target.type == UserType::KwotelClass ? FindKwotelClass(target.id) : nullptr)
            classes.append(held);
    };
    if (!info.HasSeveralTargets()) {
        add(info.GetRow().target);
        return classes;
    }
    for (const CInfoLink& link : *info.GetLinks()) {
        if (link.IsLive())
            add(link.target);
    }
    return classes;
}

} // namespace

CInfoStudentGroupModel::CInfoStudentGroupModel(CInfo* info, const QList<CStudent*>& students, QObject* parent)
    : CListModel(parent, {Display, CheckState, ModelData}), m_info(info), m_students(students)
{
    AddRole(StudentID, "studentID");
    connect(info, &CInfo::TargetsChanged, this, &CInfoStudentGroupModel::ReadTargets);
}

int CInfoStudentGroupModel::CountRows() const
{
    return m_students.size();
}

QVariant CInfoStudentGroupModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    CStudent* const student = m_students.at(index.row());
    switch (role) {
    case Display: return GetDisplayText(*student);
    case CheckState: return m_checked.contains(student->id);
    case ModelData: return QVariant::fromValue(student);
    case StudentID: return student->id;
    default: return {};
    }
}

bool CInfoStudentGroupModel::setData(const QModelIndex& index, const QVariant& value, int role)
{
    if (role == CheckState && index.isValid() && value != data(index, role)) {
        CStudent* const student = m_students.at(index.row());
        if (value.toBool())
            CheckStudent(*student);
        else
            Uncheck({student});
    }
    return CListModel::setData(index, value, role);
}

void CInfoStudentGroupModel::ReadTargets()
{
    QSet<int> checked;
    for (const CStudent* student : m_students) {
        if (IsTarget(*student))
            checked.insert(student->id);
    }
    for (CKwotelClass* kwotelClass : TargetedClasses(*m_info)) {
        for (CStudent* student : kwotelClass->GetStudents(m_info->GetStart().GetDate())) {
            if (m_students.contains(student))
                checked.insert(student->id);
        }
    }
    if (checked != m_checked) {
        m_checked = checked;
        Q_EMIT dataChanged(index(0), index(m_students.size() - 1), {CheckState});
    }
    const Qt::CheckState state = FindCheckState();
    if (std::exchange(m_checkState, state) != state)
        Q_EMIT CheckedChanged();
}

Qt::CheckState CInfoStudentGroupModel::FindCheckState() const
{
    if (m_checked.isEmpty())
        return Qt::Unchecked;
    const auto isChecked = [this](const CStudent* student) { return m_checked.contains(student->id); };
    const bool isAll = std::all_of(m_students.cbegin(), m_students.cend(), isChecked);
    return isAll ? Qt::Checked : Qt::PartiallyChecked;
}

void CInfoStudentGroupModel::SetCheckState(Qt::CheckState state)
{
    if (state == Qt::Checked && m_checkState != Qt::Checked)
        CheckAll();
    else if (state == Qt::Unchecked && m_checkState == Qt::Checked)
        UncheckAll();
}

void CInfoStudentGroupModel::CheckStudent(const CStudent& student)
{
    m_info->AddTarget(UserType::Student, student.id);
}

void CInfoStudentGroupModel::CheckAll()
{
    for (const CStudent* student : m_students) {
        if (!m_checked.contains(student->id))
            m_info->AddTarget(UserType::Student, student->id);
    }
}

void CInfoStudentGroupModel::UncheckAll()
{
    Uncheck(m_students);
}

void CInfoStudentGroupModel::Uncheck(const QList<CStudent*>& students)
{
    // A class that was chosen as a whole gives way to its other students.
    for (CKwotelClass* kwotelClass : TargetedClasses(*m_info)) {
        const QList<CStudent*> members = kwotelClass->GetStudents(m_info->GetStart().GetDate());
        const auto isUnchecked = [&students](CStudent* member) { return students.contains(member); };
        if (std::none_of(members.cbegin(), members.cend(), isUnchecked))
            continue;
        for (CStudent* member : members) {
            if (!isUnchecked(member))
                m_info->AddTarget(UserType::Student, member->id);
        }
        m_info->RemoveTarget(UserType::KwotelClass, kwotelClass->id);
    }
    for (const CStudent* student : students) {
        if (IsTarget(*student))
            m_info->RemoveTarget(UserType::Student, student->id);
    }
}

bool CInfoStudentGroupModel::IsTarget(const CStudent& student) const
{
    return m_info->HasTarget(UserType::Student, student.id);
}

bool CInfoStudentGroupModel::OpenForTargets(QSet<int>& shownStudents) const
{
    const int before = shownStudents.size();
    for (const CStudent* student : m_students) {
        if (IsTarget(*student))
            shownStudents.insert(student->id);
    }
    return shownStudents.size() > before;
}

} // namespace Zadeve
