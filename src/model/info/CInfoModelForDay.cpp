#include "model/info/CInfoModelForDay.h"

#include "model/agenda/CUserData.h"
#include "model/config/CRecentInfosConfiguration.h"
#include "model/course/CCourse.h"
#include "model/info/CInfo.h"
#include "model/memory/CAgendaHost.h"
#include "model/memory/CZadeveData.h"

namespace Zadeve {

CInfoModelForDay::CInfoModelForDay(QObject* parent)
    : CListModel(parent), m_filter(CZadeveData::GetCurrent()->GetRecentInfosConfiguration()->GetInfoFilter())
{
    connect(m_filter, &CBaseInfoFilter::FilterChanged, this, &CInfoModelForDay::Refresh);
    connect(CAgendaHost::GetCurrent(), &CAgendaHost::UserDataReadyChanged, this, &CInfoModelForDay::Refresh);
}

int CInfoModelForDay::CountRows() const
{
    return m_rows.size();
}

QVariant CInfoModelForDay::data(const QModelIndex& index, int role) const
{
    return role == ModelData && index.isValid() ? QVariant::fromValue(m_rows.at(index.row())) : QVariant();
}

void CInfoModelForDay::SetDate(const QDate& date)
{
    if (date == m_date)
        return;
    m_date = date;
    Refresh();
}

void CInfoModelForDay::SetCourseID(int courseID)
{
    if (courseID == m_courseID)
        return;
    m_courseID = courseID;
    Refresh();
}

void CInfoModelForDay::Refresh()
{
    const bool isReady = CAgendaHost::GetCurrent()->IsUserDataReady();
    CZadeveData* const data = CZadeveData::GetCurrent();
    // Loading comes before the reset, because the infos that it adds reach this model as row insertions.
    if (isReady && m_date.isValid())
        data->GetCurrentUserData()->LoadInfosAt(StartOfDay(m_date), false);

    beginResetModel();
    m_rows.clear();
    Listen(isReady ? data->GetInfos() : nullptr);
    if (isReady)
        CollectRows();
    endResetModel();
}

void CInfoModelForDay::Listen(CInfos* infos)
{
    if (infos == m_infos)
        return;
    if (m_infos)
        m_infos->disconnect(this);
    m_infos = infos;
    if (!infos)
        return;
    connect(infos, &CInfos::ItemAdded, this, &CInfoModelForDay::UpdateInfo);
    connect(infos, &CInfos::ItemMoved, this, &CInfoModelForDay::UpdateInfo);
    connect(infos, &CInfos::ItemsRemoved, this, &CInfoModelForDay::OnItemsRemoved);
}

void CInfoModelForDay::CollectRows()
{
    for (CInfo* info : m_infos->GetSeveralDayInfos()) {
        if (info->GetStart().GetDate() != m_date && IsShown(info))
            AppendRow(info);
    }
    const CInfos::Entries& entries = m_infos->GetEntries();
    for (auto entry = m_infos->LowerBound(StartOfDay(m_date)); entry != entries.end(); ++entry) {
        if (entry->second->GetStart().GetDate() != m_date)
            break;
        if (IsShown(entry->second))
            AppendRow(entry->second);
    }
}

void CInfoModelForDay::AppendRow(CInfo* info)
{
    connect(info, &CInfo::DeletedChanged, this, &CInfoModelForDay::OnDeletedChanged, Qt::UniqueConnection);
    m_rows.append(info);
}

bool CInfoModelForDay::IsShown(CInfo* info) const
{
    const bool isOnDate = info->GetStart().GetDate() <= m_date && info->GetEnd().GetDate() >= m_date;
    if (!isOnDate || info->IsDeleted() || !m_filter->IsVisible(info))
        return false;
    const CCourse* course = m_courseID == CourseIDNull ? nullptr : info->GetCourse();
    return m_courseID == CourseIDNull || (course && course->id == m_courseID);
}

int CInfoModelForDay::InsertPosition(const CInfo& info) const
{
    const CInfoOrder order = CInfoOrder::Of(info);
    return static_cast<int>(
        std::count_if(m_rows.cbegin(), m_rows.cend(), [&](const CInfo* row) { return CInfoOrder::Of(*row) < order; }));
}

void CInfoModelForDay::UpdateInfo(CInfo* info)
{
    const int row = m_rows.indexOf(info);
    if (!IsShown(info)) {
        if (row < 0)
            return;
        beginRemoveRows({}, row, row);
        m_rows.removeAt(row);
        endRemoveRows();
    } else if (row < 0) {
        InsertRow(info);
    } else {
        MoveRow(row);
    }
}

void CInfoModelForDay::InsertRow(CInfo* info)
{
    connect(info, &CInfo::DeletedChanged, this, &CInfoModelForDay::OnDeletedChanged, Qt::UniqueConnection);
    const int row = InsertPosition(*info);
    beginInsertRows({}, row, row);
    m_rows.insert(row, info);
    endInsertRows();
}

void CInfoModelForDay::MoveRow(int row)
{
    const int target = InsertPosition(*m_rows.at(row));
    if (target == row)
        return;
    beginMoveRows({}, row, row, {}, target > row ? target + 1 : target);
    m_rows.move(row, target);
    endMoveRows();
}

void CInfoModelForDay::OnDeletedChanged()
{
    UpdateInfo(static_cast<CInfo*>(sender()));
}

void CInfoModelForDay::OnItemsRemoved()
{
    beginResetModel();
    m_rows.clear();
    endResetModel();
}

} // namespace Zadeve
