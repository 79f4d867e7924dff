#include "model/agenda/CHours.h"

#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/base/Ownership.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseDays.h"
#include "model/course/CCourseHour.h"

namespace Zadeve {

CHours::CHours(Owning owning, QObject* parent) : CListModel(parent), m_owning(owning) {}

// Owned hours are children of the list, so Qt deletes them.
CHours::~CHours()
{
    TakeAll();
}

int CHours::CountRows() const
{
    return m_hours.size();
}

QVariant CHours::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    CHour* const hour = m_hours.at(index.row());
    if (role == Display)
        return hour->GetDisplayText();
    return role == ModelData ? QVariant::fromValue(hour) : QVariant();
}

void CHours::Clear()
{
    const QVector<CHour*> gone = TakeAll();
    for (int i = 0; i < gone.size() && m_owning == Owning::Yes; ++i)
        DeleteEntity(gone.at(i));
}

QVector<CHour*> CHours::TakeAll()
{
    if (m_hours.isEmpty())
        return {};
    beginResetModel();
    const QVector<CHour*> taken = std::exchange(m_hours, {});
    endResetModel();
    return taken;
}

void CHours::Fill(const CCourseDay& courseDay, CDay* day)
{
    Clear();
    beginResetModel();
    for (const QList<CCourseHour*>& slot : courseDay.GetSlots()) {
        for (CCourseHour* courseHour : slot) {
            const CCourse* course = courseHour->GetCourse();
            if (!course || course->IsValidOn(day->GetDate()))
                m_hours.append(Own(new CHour(CCourseHourOrID(courseHour), day)));
        }
    }
    endResetModel();
}

CHour* CHours::Own(CHour* hour)
{
    // With a parent the hour is deleted along with the list, and QML's garbage collector leaves it alone.
    if (m_owning == Owning::Yes)
        hour->setParent(this);
    return hour;
}

void CHours::Add(CHour* hour)
{
    Insert(InsertPosition(hour), hour);
}
void CHours::Append(CHour* hour)
{
    Insert(m_hours.size(), hour);
}

void CHours::Insert(int row, CHour* hour)
{
    beginInsertRows({}, row, row);
    m_hours.insert(row, Own(hour));
    endInsertRows();
}

void CHours::Remove(CHour* hour)
{
    const int row = m_hours.indexOf(hour);
    if (row < 0)
        return;
    beginRemoveRows({}, row, row);
    m_hours.removeAt(row);
    endRemoveRows();
}

int CHours::InsertPosition(CHour* hour) const
{
    const COleDateTime& start = hour->GetStart();
    const auto later =
        std::find_if(m_hours.cbegin(), m_hours.cend(), [&start](CHour* other) { return other->GetStart() > start; });
    return static_cast<int>(later - m_hours.cbegin());
}

bool CHours::IsInOrder(int row) const
{
    const COleDateTime& start = m_hours.at(row)->GetStart();
    const bool isBehindEarlier = row == 0 || m_hours.at(row - 1)->GetStart() <= start;
    const bool isBeforeLater = row == m_hours.size() - 1 || start <= m_hours.at(row + 1)->GetStart();
    return isBehindEarlier && isBeforeLater;
}

bool CHours::Reposition(CHour* hour)
{
    const int row = m_hours.indexOf(hour);
    if (row < 0 || IsInOrder(row))
        return false;
    const int before = InsertPosition(hour);
    if (!beginMoveRows({}, row, row, {}, before))
        return false;
    m_hours.move(row, before > row ? before - 1 : before);
    endMoveRows();
    return true;
}

} // namespace Zadeve
