#include "grid/buttons/CCellButton.h"

#include "grid/buttons/CCellHandler.h"
#include "grid/core/CGridBasic.h"

ButtonPlaces GetCellButtonPlace(CellButtonKind kind, bool isCellContents)
{
    if (kind == CellButtonKind::Image || (kind == CellButtonKind::Ellipsis && isCellContents))
        return ButtonPlace::WholeCell;
    const bool isBeside = !isCellContents && (kind == CellButtonKind::Ellipsis || kind == CellButtonKind::Push);
    return isBeside ? ButtonPlace::Outside | ButtonPlace::Right : ButtonPlace::Right;
}

QRect PlaceCellButton(const QRect& cell, ButtonPlaces place)
{
    if (place & ButtonPlace::WholeCell)
        return cell;
    const int width = std::min(cell.width(), cell.height()) / (place & ButtonPlace::HalfWidth ? 2 : 1);
    const bool isRight = place & ButtonPlace::Right;
    const int edge = isRight ? cell.right() + 1 : cell.left();
    return {isRight == place.testFlag(ButtonPlace::Outside) ? edge : edge - width, cell.top(), width, cell.height()};
}

void DrawCellButton(QmPainter& painter, CellButtonKind kind, const QRect& rect, const CCellButtonFace& face,
    bool pushed)
{
    const FrameControlFlags state = FrameControlFlags().setFlag(FrameControlFlag::Pushed, pushed);
    const QRect inner = pushed ? rect.translated(1, 1) : rect;
    painter.SaveDC();
    painter.DrawButtonControl(rect, FrameControl::Button, state | FrameControlFlag::PushButton);
    if (const QWidget* owner = painter.GetOwner())
        painter.setPen(owner->palette().color(QPalette::ButtonText));
    if (face.font)
        painter.setFont(*face.font);

    if (kind == CellButtonKind::DropDown || kind == CellButtonKind::ArrowDown)
        painter.DrawButtonControl(inner, FrameControl::ScrollPart, state | FrameControlFlag::ComboBox);
    else if (kind == CellButtonKind::Ellipsis)
        painter.drawText(inner, Qt::AlignCenter, QString(3, QChar(0xb7)));
    else if (face.image.isNull())
        painter.drawText(inner, Qt::AlignCenter, face.text);
    else
        painter.drawPixmap(inner, pushed && !face.pushedImage.isNull() ? face.pushedImage : face.image);
    painter.RestoreDC();
}

void CCellButton::Place(const QRect& cell)
{
    m_rect = cell.isEmpty() || !(isWanted || isOpened) ? QRect() : PlaceCellButton(cell, place);
}

void CCellButton::Draw(QmPainter& painter) const
{
    if (!m_rect.isEmpty())
        DrawCellButton(painter, m_kind, m_rect, m_handler.GetProperty().face, m_isPushed);
}

void CCellButton::SetPushed(bool pushed)
{
    if (std::exchange(m_isPushed, pushed) != pushed)
        m_handler.GetParent().GetWindow().InvalidatePixels(m_rect);
}

CellButtonResult CCellButton::MousePress()
{
    SetPushed(true);
    if (IsListButton())
        return CellButtonResult::Captured;
    // The action may open a dialog, which then gets the release.
    const CellButtonResult result = Activate();
    SetPushed(false);
    return result;
}

CellButtonResult CCellButton::MouseRelease()
{
    SetPushed(false);
    return Activate();
}

CellButtonResult CCellButton::Activate()
{
    CCellHandlerParent& parent = m_handler.GetParent();
    const CellButtonResult result = parent.OnCellButton(parent.GetWindow().GetCurrentCell());
    if (result != CellButtonResult::Cancelled)
        parent.GetWindow().InvalidatePixels(parent.GetWindow().rect());
    return result;
}

CellButtonResult CCellEllipsisButton::Activate()
{
    // The action may load another cell, and with it another property.
    const CCellProperty property = GetHandler().GetProperty();
    if (!property.ellipsisAction)
        return CCellButton::Activate();
    CGridBasic& grid = GetHandler().GetParent().GetWindow();
    QCString text = grid.GetEditValue().text;
    const CellButtonResult result = property.ellipsisAction(text, property.ellipsisContext, &grid);
    if (result != CellButtonResult::Nothing && result != CellButtonResult::Cancelled)
        grid.GetEditValue().text = text;
    GetHandler().RepaintAfterAction();
    return result;
}

CellButtonResult CCellArrowDown::Activate()
{
    const CCellProperty::ButtonAction action = GetHandler().GetProperty().buttonAction;
    CGridBasic& grid = GetHandler().GetParent().GetWindow();
    if (!action)
        return CCellButton::Activate();
    const CellButtonResult result = action(grid.GetEditValue(), &grid);
    GetHandler().RepaintAfterAction();
    return result;
}
