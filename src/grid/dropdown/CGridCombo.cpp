#include "grid/dropdown/CGridCombo.h"

#include "grid/dropdown/CButtonList.h"

#include <QCoreApplication>
#include <QMouseEvent>

CGridCombo::CGridCombo(QWidget* parent)
    : CGridBasicFrame(parent)
{
    setWindowFlags(Qt::Popup | Qt::FramelessWindowHint);
    setMouseTracking(true);
    m_list = new CButtonList(*this);
    m_list->OnInitialUpdate();
}

void CGridCombo::RefreshList()
{
    m_list->RefreshAfterCountChange(GridRefresh::Columns | GridRefresh::Rows | GridRefresh::KeepCurrent);
}

bool CGridCombo::Equal(const CCellValue& a, const CCellValue& b, bool exact)
{
    switch (a.GetKind() == b.GetKind() ? a.GetKind() : CellKind::Text) {
    case CellKind::Short:
    case CellKind::UShort: return a.GetValue<quint16>() == b.GetValue<quint16>();
    case CellKind::Integer:
    case CellKind::UInteger:
    case CellKind::ListValue:
    case CellKind::Colour: return a.GetValue32() == b.GetValue32();
    case CellKind::Double:
    case CellKind::Date: return a.GetValue<double>() == b.GetValue<double>();
    case CellKind::Currency:
    case CellKind::Int64:
    case CellKind::UInt64: return a.GetValue8() == b.GetValue8();
    default: return exact ? a.text == b.text : b.text.startsWith(a.text, Qt::CaseInsensitive);
    }
}

int CGridCombo::FindRow(const CCellValue& value, int column, bool exact)
{
    CCellValue item;
    int found = GridIndex::NotSet;
    for (int row = 0; found < 0 && !value.text.isEmpty() && row < m_list->GetRowCount(); ++row) {
        if (m_list->GetCellValue(item, row, column, CellPart::OnlyNamed | CellPart::Value) && Equal(value, item, exact))
            found = row;
    }
    m_list->ShowRow(found);
    return found;
}

bool CGridCombo::event(QEvent* event)
{
    if (event->type() != QEvent::MouseButtonPress || rect().contains(static_cast<QMouseEvent*>(event)->pos()))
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
    QMouseEvent move(QEvent::MouseMove, m_list->mapFromGlobal(QCursor::pos()), Qt::NoButton, Qt::NoButton, Qt::NoModifier);
    QCoreApplication::sendEvent(m_list, &move);
}
