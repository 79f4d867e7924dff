#pragma once

#include "grid/buttons/CCellProperty.h"

class CCellHandler;

// Tells where a button lies. Without flags it is a square inside its cell, at the left.
enum class ButtonPlace : unsigned { Outside = 0x1, Right = 0x2, WholeCell = 0x200, HalfWidth = 0x400 };
Q_DECLARE_FLAGS(ButtonPlaces, ButtonPlace)
Q_DECLARE_OPERATORS_FOR_FLAGS(ButtonPlaces)

// Returns the usual place of a kind of button, either as the contents of a cell or as an extra of the current cell.
ButtonPlaces GetCellButtonPlace(CellButtonKind kind, bool isCellContents);
QRect PlaceCellButton(const QRect& cell, ButtonPlaces place);
void DrawCellButton(QmPainter& painter, CellButtonKind kind, const QRect& rect, const CCellButtonFace& face,
    bool pushed);

// A button of a grid's current cell. The CCellHandler owns it and reuses it for cell after cell. GUI thread.
class CCellButton
{
public:
    CCellButton(CCellHandler& handler, CellButtonKind kind)
        : place(GetCellButtonPlace(kind, false)), m_handler(handler), m_kind(kind)
    {
    }
    virtual ~CCellButton() = default;
    Q_DISABLE_COPY(CCellButton)

    CellButtonKind GetKind() const { return m_kind; }
    // A list button acts when the mouse button is released; the other buttons act when it is pressed.
    bool IsListButton() const { return m_kind == CellButtonKind::DropDown || m_kind == CellButtonKind::ArrowDown; }

    // The rectangle is empty while the button isn't shown.
    const QRect& GetRect() const { return m_rect; }
    // Places the button for this cell. It is hidden when the rectangle is empty, or when it is neither wanted nor
    // opened.
    void Place(const QRect& cell);
    bool ContainsPoint(const QPoint& point) const { return m_rect.contains(point); }
    void Draw(QmPainter& painter) const;

    CellButtonResult MousePress();
    void MouseMove(const QPoint& point) { SetPushed(ContainsPoint(point)); }
    CellButtonResult MouseRelease();
    // Does what the button is for. This base version reports the press to the grid's OnCellButton.
    virtual CellButtonResult Activate();

    // Returns false when the typed value must not be stored. With fromList, the text becomes that of the matching item.
    virtual bool Validate(CCellValue& /*value*/, bool /*fromList*/) { return true; }
    // Returns true when the button has completed the typed text.
    virtual bool OnTextChanged(CCellValue& /*value*/) { return false; }
    virtual void Close() {}
    virtual void ResetList() {}

    ButtonPlaces place;
    // isWanted is set while the current cell asks for this button; isOpened shows the button even when the cell
    // doesn't.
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

// A button with three dots, which runs the property's ellipsis action on the text of the cell.
class CCellEllipsisButton : public CCellButton
{
public:
    explicit CCellEllipsisButton(CCellHandler& handler) : CCellButton(handler, CellButtonKind::Ellipsis) {}

    CellButtonResult Activate() override;
};

// A button with an arrow, which runs the property's button action.
class CCellArrowDown : public CCellButton
{
public:
    explicit CCellArrowDown(CCellHandler& handler, CellButtonKind kind = CellButtonKind::ArrowDown)
        : CCellButton(handler, kind)
    {
    }

    CellButtonResult Activate() override;
};
