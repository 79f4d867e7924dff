#pragma once

#include "grid/buttons/CCellHandler.h"
#include "grid/buttons/CCellValProp.h"
#include "grid/dropdown/CButtonList.h"

class CCellHandlerCompleter;

// A grid whose cells have buttons and lists. A derived class tells the property of each cell
// along with its value; when it owns the source of a list that narrows, its destructor begins
// with CloseLists. GUI thread.
class CButtonGrid : public CGrid, public CCellHandlerParent
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CButtonGrid, CGrid)

    bool GetCellValue(CCellValue& value, int row, int column, CellParts parts) final;
    // Only asks the property's check; a derived class stores after it.
    bool StoreCellValue(const CCellValue& value, int row, int column) override;
    bool CommitCellValue(CCellValue& value, CGridCell source) override;
    void DrawOnPainter(const CGridDrawArgs& args) override;

    CCellHandler& GetHandler() { return m_handler; }
    // Of the current cell.
    const CCellProperty& GetProperty() const { return m_handler.GetProperty(); }
    void CloseLists() { m_handler.CloseAll(); }
    // Call it after the items of a list changed. What is being typed is looked up again.
    void RefreshLists();
    // Clears the parts of the value, and its property with them, and gives it the grid's font.
    void ClearValue(CCellValProp& value, CellParts parts) const;

    // These lay buttons in any cell. The next painting takes them back to the current one.
    void ButtonsAt(int row, int column) { m_handler.LayoutButtons(GetRectOf({column, row})); }
    void PlaceButtonInCell(CGridCell cell, CCellButton& button) const { button.Place(GetRectOf(cell)); }
    void PlaceButtonAtPoint(const QPoint& point, CCellButton& button) const;

    // The rows of a list that fit above or below the current cell, where there is more room, in
    // a widget that is the grid itself unless one is given.
    int ListRowsThatFit(const QWidget* within = nullptr) const;
    // This form also lets the property's list show as many rows as RowsThatFit allows.
    int ListRowsThatFit(CCellProperty& property, const QWidget* within = nullptr) const;
    // So many as are wanted and fit, but five at least.
    int RowsThatFit(int wanted, const QWidget* within = nullptr) const { return std::max(std::min(wanted, ListRowsThatFit(within)), 5); }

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

    // Source indexes. The value's property is a new one.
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
    // Empty when there is no such cell.
    QRect GetRectOf(CGridCell cell) const;
    QRect GetCurrentRect() const { return GetRectOf(GetCurrentCell()); }
    void TakeBackOffer();
    void LayoutButtons();
    void FollowResult(CellButtonResult result);
    void OnTyped(const QString& text);

    // An item of the list that was put into the edit value, and what the cell held before that.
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
