#include "model/agenda/CAlignedHours.h"

#include "model/agenda/CHour.h"

namespace Zadeve {

CAlignedHours::CAlignedHours(QObject* parent) : CListModel(parent, {ModelData})
{
    AddRole(AlignIndex, "alignIndex");
    m_rows.reserve(24);
}

int CAlignedHours::CountRows() const
{
    return m_rows.size();
}

QVariant CAlignedHours::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    const CRow& row = m_rows.at(index.row());
    if (role == ModelData)
        return QVariant::fromValue(row.hours);
    return role == AlignIndex ? row.slot : QVariant();
}

void CAlignedHours::SetSource(CHours* source)
{
    const bool isNew = source != m_source;
    if (m_source)
        m_source->disconnect(this);
    ClearRows();
    m_source = source;
    if (source) {
        FillRows();
        connect(source, &CHours::rowsInserted, this, &CAlignedHours::OnRowsInserted);
        connect(source, &CHours::rowsAboutToBeMoved, this, &CAlignedHours::OnRowsAboutToBeMoved);
        connect(source, &CHours::rowsAboutToBeRemoved, this, &CAlignedHours::OnRowsAboutToBeRemoved);
        // A reset deletes the source's hours, so the rows must let go of them first.
        connect(source, &CHours::modelAboutToBeReset, this, &CAlignedHours::ClearRows);
        connect(source, &CHours::modelReset, this, &CAlignedHours::FillRows);
    }
    if (isNew)
        Q_EMIT SourceChanged();
}

void CAlignedHours::FillRows()
{
    if (m_source->GetHours().isEmpty())
        RowForSlot(0);
    for (CHour* hour : m_source->GetHours())
        m_rows.at(RowForHour(hour)).hours->Append(hour);
}

void CAlignedHours::ClearRows()
{
    for (const CRow& row : qAsConst(m_rows))
        row.hours->Clear();
}

int CAlignedHours::RowForHour(CHour* hour)
{
    const QTime start = hour->GetStart().GetTime();
    return RowForSlot(start.isValid() ? (start.hour() * 60 + start.minute()) / 30 : 0);
}

int CAlignedHours::RowForSlot(int slot)
{
    const auto found = std::lower_bound(m_rows.cbegin(), m_rows.cend(), slot,
        [](const CRow& row, int value) { return row.slot < value; });
    const int position = static_cast<int>(found - m_rows.cbegin());
    return found != m_rows.cend() && found->slot == slot ? position : InsertRow(position, slot);
}

int CAlignedHours::InsertRow(int position, int slot)
{
    beginInsertRows({}, position, position);
    m_rows.insert(position, {slot, new CHours(CHours::Owning::No, this)});
    endInsertRows();
    return position;
}

void CAlignedHours::OnRowsInserted(const QModelIndex&, int first, int last)
{
    for (int i = first; i <= last; ++i) {
        CHour* const hour = m_source->GetHours().at(i);
        m_rows.at(RowForHour(hour)).hours->Add(hour);
    }
}

CHours* CAlignedHours::FindRowOf(CHour* hour) const
{
    for (const CRow& row : m_rows) {
        if (row.hours->GetHours().contains(hour))
            return row.hours;
    }
    return nullptr;
}

void CAlignedHours::OnRowsAboutToBeMoved(const QModelIndex&, int start, int end)
{
    for (int i = start; i <= end; ++i) {
        CHour* const hour = m_source->GetHours().at(i);
        CHours* const held = FindRowOf(hour);
        if (!held)
            continue;
        CHours* const target = m_rows.at(RowForHour(hour)).hours;
        if (target == held) {
            held->Reposition(hour);
            continue;
        }
        held->Remove(hour);
        target->Add(hour);
    }
}

void CAlignedHours::OnRowsAboutToBeRemoved(const QModelIndex&, int first, int last)
{
    for (int i = first; i <= last; ++i) {
        CHour* const hour = m_source->GetHours().at(i);
        if (CHours* held = FindRowOf(hour))
            held->Remove(hour);
    }
}

} // namespace Zadeve
