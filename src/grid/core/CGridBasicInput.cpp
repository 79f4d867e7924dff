#include "grid/core/CGridBasic.h"

#include "grid/editing/CGridEditor.h"
#include "grid/input/CGridMouse.h"
#include "grid/input/GridKeys.h"

#include <QApplication>
#include <QKeyEvent>
#include <QTextDocument>
#include <QToolTip>

bool CGridBasic::event(QEvent* event)
{
    switch (event->type()) {
    case QEvent::KeyPress:
        // The widget would take Tab for a change of focus.
        event->accept();
        keyPressEvent(static_cast<QKeyEvent*>(event));
        return true;
    case QEvent::ToolTip: ShowToolTip(*static_cast<QHelpEvent*>(event)); return true;
    case QEvent::Show:
        if (!IsPrinting())
            OnInitialUpdate();
        break;
    default: break;
    }
    return CGridEditing::event(event);
}

void CGridBasic::ShowToolTip(const QHelpEvent& event)
{
    const CGridCell cell = ScreenToData(CellFromPoint(event.pos()));
    const bool isCell = cell.column >= GridIndex::Header && cell.row >= GridIndex::Header
                        && cell.column < GetColumnCount() && cell.row < GetRowCount();
    const QString text = isCell ? GetCellText(cell.row, cell.column) : QCString();
    // A tool tip would interpret a text that looks like markup, so such a text is escaped.
    QToolTip::showText(event.globalPos(), Qt::mightBeRichText(text) ? Qt::convertFromPlainText(text) : text, this);
}

void CGridBasic::keyPressEvent(QKeyEvent* event)
{
    if (auto move = GetKeyMove(*event)) {
        if (HasOption(GridOption::SwappedAxes))
            std::swap(move->columns, move->rows);
        MoveCurrentCell(*move);
        return;
    }
    switch (event->key()) {
    case Qt::Key_Escape:
        if (IsEditing()) {
            CloseEditor();
            ForgetPreviousCell();
        }
        m_mouse->Cancel();
        break;
    case Qt::Key_Backspace:
    case Qt::Key_Delete:
    case Qt::Key_Clear:
        ClearCellsValue();
        FinishSelection();
        if (event->key() == Qt::Key_Backspace)
            MoveLeft();
        break;
    case Qt::Key_Return:
    case Qt::Key_Enter: HasOption(GridOption::EnterMovesDown) ? MoveDown() : MoveRight(); break;
    default:
        if (event->key() == Qt::Key_F2 || IsTyping(*event))
            OnTypedKey(*event);
    }
    event->accept();
}

void CGridBasic::OnTypedKey(QKeyEvent& event)
{
    if (!HasCell(GetCurrentCell()) || IsEditorVisible())
        return;
    if (!IsEditing() && !IsAtPreviousCell())
        LoadCurrentCell();
    CCellValue& value = GetEditValue();
    const bool types = event.key() != Qt::Key_F2;
    if (value.IsReadOnly()) {
        if (types)
            ShowReadOnlyMessage();
    } else if (IsCheckKind(value.GetKind())) {
        if (event.key() != Qt::Key_Space)
            return;
        StartEdit(&event, Editor::StayClosed);
        value.ToggleCheck();
        InvalidateCell(GetCurrentCell());
    } else if (!IsEditing() && (!types || AcceptChar(event.text().front()))) {
        SetCurrentCell(GetCurrentCell().row, GetCurrentCell().column, GridMove::MakeVisible | GridMove::NoExtend);
        StartEdit(&event);
        if (types && IsEditorVisible())
            static_cast<QObject*>(GetEditor())->event(&event);
    }
}

void CGridBasic::focusInEvent(QFocusEvent* event)
{
    OnFocusGained();
    CGridEditing::focusInEvent(event);
}

void CGridBasic::focusOutEvent(QFocusEvent* event)
{
    if (event->reason() == Qt::PopupFocusReason || (GetEditor() && QApplication::focusWidget() == GetEditor()))
        return;
    OnFocusLost();
    CGridEditing::focusOutEvent(event);
}

void CGridBasic::SetLabelClickSelection(bool rows, bool columns)
{
    SetOption(GridOption::RowLabelClicks, rows);
    SetOption(GridOption::ColumnLabelClicks, columns);
}

bool CGridBasic::IsCtrlMultiSelect(Qt::KeyboardModifiers modifiers) const
{
    return HasOption(GridOption::CtrlAddsSelection) && modifiers & Qt::ControlModifier;
}

bool CGridBasic::OnMouseDown(const QMouseEvent& event)
{
    return m_mouse->Press(event.pos(), event.modifiers());
}

bool CGridBasic::OnDoubleClick(const QMouseEvent&)
{
    setFocus();
    return false;
}

void CGridBasic::mousePressEvent(QMouseEvent* event)
{
    event->setAccepted(event->button() == Qt::LeftButton);
    if (event->isAccepted() && !m_mouse->StartBorderResize(event->pos()) && !OnMouseDown(*event) && IsEditorVisible())
        GetEditor()->setFocus();
}

void CGridBasic::mouseDoubleClickEvent(QMouseEvent* event)
{
    event->setAccepted(event->button() == Qt::LeftButton);
    if (event->isAccepted() && !OnMouseDown(*event))
        OnDoubleClick(*event);
}

void CGridBasic::mouseMoveEvent(QMouseEvent* event)
{
    m_mouse->Move(event->pos());
}

void CGridBasic::mouseReleaseEvent(QMouseEvent* event)
{
    if (event->button() == Qt::LeftButton)
        m_mouse->Release(event->pos());
}

bool CGridBasic::DragCells(DragStep step, CGridCell screen, const QMimeData* data, Qt::DropAction action)
{
    return m_mouse->DragCells(step, screen, data, action);
}

Qt::DropAction CGridBasic::OnDragEnter(const QMimeData* data, Qt::KeyboardModifiers modifiers, const QPoint& point)
{
    if (!HasOption(GridOption::AcceptDrops) || !DragCells(DragStep::Begin, CellFromPoint(point), data))
        return Qt::IgnoreAction;
    return modifiers & Qt::ControlModifier ? Qt::CopyAction : Qt::MoveAction;
}

Qt::DropAction CGridBasic::OnDragMove(const QMimeData* data, Qt::KeyboardModifiers modifiers, const QPoint& point)
{
    return HasOption(GridOption::AcceptDrops) ? m_mouse->MoveDrag(data, modifiers, point) : Qt::IgnoreAction;
}

Qt::DropAction CGridBasic::OnDrop(const QMimeData* data, Qt::DropAction action, const QPoint& point)
{
    return HasOption(GridOption::AcceptDrops) && DragCells(DragStep::Drop, CellFromPoint(point), data, action)
               ? action
               : Qt::IgnoreAction;
}

void CGridBasic::OnDragLeave()
{
    if (HasOption(GridOption::AcceptDrops))
        DragCells(DragStep::Cancel, {0, 0});
}

namespace {

void Answer(QDropEvent& event, Qt::DropAction action)
{
    event.setDropAction(action);
    event.setAccepted(action != Qt::IgnoreAction);
}

} // namespace

void CGridBasic::dragEnterEvent(QDragEnterEvent* event)
{
    Answer(*event, OnDragEnter(event->mimeData(), event->keyboardModifiers(), event->pos()));
}

void CGridBasic::dragMoveEvent(QDragMoveEvent* event)
{
    Answer(*event, OnDragMove(event->mimeData(), event->keyboardModifiers(), event->pos()));
}

void CGridBasic::dragLeaveEvent(QDragLeaveEvent*)
{
    OnDragLeave();
}

void CGridBasic::dropEvent(QDropEvent* event)
{
    const Qt::DropAction action = OnDragMove(event->mimeData(), event->keyboardModifiers(), event->pos());
    if (action == Qt::IgnoreAction)
        OnDragLeave();
    Answer(*event, action == Qt::IgnoreAction ? action : OnDrop(event->mimeData(), action, event->pos()));
}
