#pragma once

#include "grid/buttons/CCellProperty.h"

class CCellHandler;

// Where a button lies: a square at the left inside its cell, unless told otherwise.
enum class ButtonPlace : unsigned { Outside = 0x1, Right = 0x2, WholeCell = 0x200, HalfWidth = 0x400 };
Q_DECLARE_FLAGS(ButtonPlaces, ButtonPlace)
Q_DECLARE_OPERATORS_FOR_FLAGS(ButtonPlaces)

// The usual place of a kind: as an extra of the current cell, or as what a cell shows.
ButtonPlaces GetCellButtonPlace(CellButtonKind kind, bool isCellContents);
QRect PlaceCellButton(const QRect& cell, ButtonPlaces place);
void DrawCellButton(QmPainter& painter, CellButtonKind kind, const QRect& rect, const CCellButtonFace& face, bool pushed);

// A button of a grid's current cell. Its handler owns it and makes it serve cell after cell.
// GUI thread.
class CCellButton
{
public:
    CCellButton(CCellHandler& handler, CellButtonKind kind) : place(GetCellButtonPlace(kind, false)), m_handler(handler), m_kind(kind) {}
    virtual ~CCellButton() = default;
    Q_DISABLE_COPY(CCellButton)

    CellButtonKind GetKind() const { return m_kind; }
    // It acts when the mouse button is released, not when it is pressed.
    bool IsListButton() const { return m_kind == CellButtonKind::DropDown || m_kind == CellButtonKind::ArrowDown; }

    // Empty while the button isn't shown.
    const QRect& GetRect() const { return m_rect; }
    // An empty cell hides it, as does a cell that doesn't ask for it.
    void Place(const QRect& cell);
    bool ContainsPoint(const QPoint& point) const { return m_rect.contains(point); }
    void Draw(QmPainter& painter) const;

    CellButtonResult MousePress();
    void MouseMove(const QPoint& point) { SetPushed(ContainsPoint(point)); }
    CellButtonResult MouseRelease();
    // Without an action of the property's, it tells the grid.
    virtual CellButtonResult Activate();

    // Whether the typed value may be stored; fromList gives it the text of the item that it names.
    virtual bool Validate(CCellValue& /*value*/, bool /*fromList*/) { return true; }
    // Whether the button completed what was typed.
    virtual bool OnTextChanged(CCellValue& /*value*/) { return false; }
    virtual void Close() {}
    virtual void ResetList() {}

    ButtonPlaces place;
    // Asked for by the current cell; and shown whether it is or not.
    bool isWanted = false;
    bool isOpened = false;

protected:
    CCellHandler& GetHandler() const { return m_handler; }

private:
    void SetPushed(bool pushed);

    CCellHandler& m_handler;
    const CellButtonKind m_kind;
    QRect m_rect;
    bool m_isPushed = false;
};

// Runs the property's ellipsis action on the text of the cell.
class CCellEllipsisButton : public CCellButton
{
public:
    explicit CCellEllipsisButton(CCellHandler& handler) : CCellButton(handler, CellButtonKind::Ellipsis) {}

    CellButtonResult Activate() override;
};

// Runs the property's button action.
class CCellArrowDown : public CCellButton
{
public:
    explicit CCellArrowDown(CCellHandler& handler, CellButtonKind kind = CellButtonKind::ArrowDown) : CCellButton(handler, kind) {}

    CellButtonResult Activate() override;
};
