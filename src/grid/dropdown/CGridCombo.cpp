#include "grid/dropdown/CGridCombo.h"

#include "grid/dropdown/CButtonList.h"

#include <QCoreApplication>
#include <QMouseEvent>

namespace {

template<class Number> int CompareAs(const CCellValue& a, const CCellValue& b)
{
    return a.GetValue<Number>() == b.GetValue<Number>() ? 0 : a.GetValue<Number>() < b.GetValue<Number>() ? -1 : 1;
}

// Returns a negative number when a comes first, and 0 when the two are equal.
int CompareValues(const CCellValue& a, const CCellValue& b, bool exact)
{
    switch (a.GetKind() == b.GetKind() ? a.GetKind() : CellKind::Text) {
    case CellKind::Short: return CompareAs<qint16>(a, b);
    case CellKind::UShort: return CompareAs<quint16>(a, b);
    case CellKind::Integer:
    case CellKind::ListValue: return CompareAs<qint32>(a, b);
    case CellKind::UInteger:
    case CellKind::Colour: return CompareAs<quint32>(a, b);
    case CellKind::Double:
    case CellKind::Date: return CompareAs<double>(a, b);
    case CellKind::Currency:
    case CellKind::Int64: return CompareAs<qint64>(a, b);
    case CellKind::UInt64: return CompareAs<quint64>(a, b);
    default: return exact ? a.text.compare(b.text) : a.text.compare(b.text.left(a.text.size()), Qt::CaseInsensitive);
    }
}

} // namespace

CGridCombo::CGridCombo(QWidget* parent) : CGridBasicFrame(parent)
{
    setMouseTracking(true);
}

bool CGridCombo::Open()
{
    setWindowFlags(Qt::Popup | Qt::FramelessWindowHint);
    return CreateList();
}

bool CGridCombo::CreateList()
{
    m_list = NewList(*this);
    if (m_list)
        m_list->OnInitialUpdate();
    return m_list != nullptr;
}

CButtonList* CGridCombo::NewList(CGridBasicFrame& frame)
{
    return new CButtonList(frame);
}

void CGridCombo::RefreshList()
{
    m_list->RefreshAfterCountChange(GridRefresh::Columns | GridRefresh::Rows | GridRefresh::KeepCurrent);
}

bool CGridCombo::Equal(const CCellValue& a, const CCellValue& b, bool exact)
{
    return CompareValues(a, b, exact) == 0;
}

bool CGridCombo::LessOrEqual(const CCellValue& a, const CCellValue& b, bool exact)
{
    return CompareValues(a, b, exact) <= 0;
}

CCellValue CGridCombo::ReadItem(int row, int column) const
{
    CCellValue item;
    m_list->GetCellValue(item, row, column, CellPart::OnlyNamed | CellPart::Value);
    return item;
}

int CGridCombo::FindRow(const CCellValue& value, int column, bool exact)
{
    int found = GridIndex::NotSet;
    const CStringGridSource* source = m_list->GetDropDownOwner();
    if (source && !value.text.isEmpty()) {
        const bool isSorted = source->IsSortedBy(column);
        if (isSorted)
            found = FindInOrder(value, column, exact);
        // A number may stand in the list under another text than the cell shows.
        if (found < 0 && (!isSorted || value.GetKind() != CellKind::Text))
            found = FindByScan(value, column, exact);
    }
    m_list->ShowRow(found);
    return found;
}

int CGridCombo::FindInOrder(const CCellValue& value, int column, bool exact) const
{
    int end = m_list->GetRowCount();
    while (end > 0 && ReadItem(end - 1, column).text.isEmpty())
        --end;

    // The list is in the order of its texts, whatever numbers they stand for.
    CCellValue wanted;
    wanted.AssignText(value.text);
    int row = 0;
    for (int high = end; row < high;) {
        const int middle = row + (high - row) / 2;
        if (LessOrEqual(wanted, ReadItem(middle, column), false))
            high = middle;
        else
            row = middle + 1;
    }
    for (; row < end && Equal(wanted, ReadItem(row, column), false); ++row) {
        if (Equal(value, ReadItem(row, column), exact))
            return row;
    }
    return GridIndex::NotSet;
}

int CGridCombo::FindByScan(const CCellValue& value, int column, bool exact) const
{
    for (int row = 0; row < m_list->GetRowCount(); ++row) {
        if (Equal(value, ReadItem(row, column), exact))
            return row;
    }
    return GridIndex::NotSet;
}

bool CGridCombo::event(QEvent* event)
{
    if (!m_list || event->type() != QEvent::MouseButtonPress
        || rect().contains(static_cast<QMouseEvent*>(event)->pos()))
        return CGridBasicFrame::event(event);
    Q_EMIT m_list->DropDownCancel();
    return true;
}

void CGridCombo::hideEvent(QHideEvent*)
{
    Q_EMIT DropDownHide();
}

void CGridCombo::scrollContentsBy(int dx, int dy)
{
    const CGridCell origin = m_list->GetShownOrigin();
    CGridBasicFrame::scrollContentsBy(dx, dy);
    if (m_list->GetShownOrigin() == origin)
        return;
    // Another row lies under the mouse now.
    QMouseEvent move(QEvent::MouseMove, m_list->mapFromGlobal(QCursor::pos()), Qt::NoButton, Qt::NoButton,
        Qt::NoModifier);
    QCoreApplication::sendEvent(m_list, &move);
}
