#pragma once

#include "grid/buttons/CCellHandler.h"
#include "grid/buttons/CCellValProp.h"
#include "grid/dropdown/CButtonList.h"

class CCellHandlerCompleter;

// A grid whose cells have buttons and drop-down lists. A derived class gives each cell's CCellProperty along with its
// value. If that class owns the source of a list with ListFlag::Narrowing, its destructor must call CloseLists first,
// because another thread may be reading the source. GUI thread.
class CButtonGrid : public CGrid, public CCellHandlerParent
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CButtonGrid, CGrid)

    bool GetCellValue(CCellValue& value, int row, int column, CellParts parts) final;
    // Stores nothing and only runs the property's check. A derived class calls this first and then stores the value.
    [[nodiscard]] bool StoreCellValue(const CCellValue& value, int row, int column) override;
    [[nodiscard]] bool CommitCellValue(CCellValue& value, CGridCell source) override;
    void DrawOnPainter(const CGridDrawArgs& args) override;

    CCellHandler& GetHandler() { return m_handler; }
    // Returns the property of the current cell.
    const CCellProperty& GetProperty() const { return m_handler.GetProperty(); }
    void CloseLists() { m_handler.CloseAll(); }
    // Call it after the items of a list changed. What is being typed is looked up again.
    void RefreshLists();
    // Clears the value as CCellValProp::Clear does, and gives it the grid's font.
    void ClearValue(CCellValProp& value, CellParts parts) const;

    // These place buttons in any cell. The next painting moves them back to the current cell.
    void ButtonsAt(int row, int column) { m_handler.LayoutButtons(GetRectOf({column, row})); }
    void PlaceButtonInCell(CGridCell cell, CCellButton& button) const { button.Place(GetRectOf(cell)); }
    void PlaceButtonAtPoint(const QPoint& point, CCellButton& button) const;

    // Returns how many list rows fit above or below the current cell, whichever side has more room. The room is that of
    // `within`, or of the grid itself when `within` is null.
    int ListRowsThatFit(const QWidget* within = nullptr) const;
    // This form also lets the property's list show as many rows as RowsThatFit allows.
    int ListRowsThatFit(CCellProperty& property, const QWidget* within = nullptr) const;
    // Limits the wanted number of rows to what fits, but never returns less than five.
    int RowsThatFit(int wanted, const QWidget* within = nullptr) const
    {
        return std::max(std::min(wanted, ListRowsThatFit(within)), 5);
    }

protected Q_SLOTS:
    void DropDownHidden();
    void DropDownSelected(CButtonList* pGrid, CGridRealIndex activeRow, CGridRealIndex activeColumn);
    void DropDownSaved();
    void DropDownStartedEdit() { StartEdit(nullptr, Editor::StayClosed); }
    void DropDownCancelled();
    void DropDownHandleMousePressEvent(CButtonListMouseInfo& info) { OnListMousePress(info); }
    void DropDownHandleKeyPressEvent(QKeyEvent* event);

protected:
    explicit CButtonGrid(const QmWidgetBase* parent = nullptr) : CGrid(parent) {}

    // Fills in the value and the property of a cell, given by source indexes. The property starts out empty.
    virtual bool GetCellValueProp(CCellValProp& value, int row, int column, CellParts parts) = 0;
    CellButtonResult OnCellButton(CGridCell) override { return CellButtonResult::Nothing; }
    virtual void OnListMousePress(CButtonListMouseInfo&) {}

    CGridBasic& GetWindow() override { return *this; }
    void ConnectList(CGridCombo& combo) override;
    void SetValueFromList(const CCellValue& proposal) override;

    void BeginEdit() override;
    bool ValidateInput(CCellValue& value) override;
    bool OnMouseDown(const QMouseEvent& event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;

private:
    CCellProperty ReadProperty(CGridCell source);
    // Returns an empty rectangle when there is no such cell.
    QRect GetRectOf(CGridCell cell) const;
    QRect GetCurrentRect() const { return GetRectOf(GetCurrentCell()); }
    void TakeBackOffer();
    void LayoutButtons();
    void FollowResult(CellButtonResult result);
    void OnTyped(const QString& text);

    // An offer is a list item that was put into the edit value on trial, with what the cell held before.
    struct Offer
    {
        QCString itemText;
        CCellValue ownValue;
    };

    CCellHandler m_handler{*this};
    std::optional<Offer> m_offer;
    CCellHandlerCompleter* m_completer = nullptr;
    bool m_isClosingList = false;
};
