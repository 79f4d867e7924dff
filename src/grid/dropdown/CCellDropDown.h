#pragma once

#include "grid/buttons/CCellButton.h"
#include "grid/dropdown/CDropDownItems.h"

#include <QPointer>

class CButtonList;
class CGridCombo;

// The button that offers the items of the cell's list: it opens them under the cell, completes
// what is typed, narrows them, and refuses a text that is none of them. GUI thread.
class CCellDropDown : public CCellArrowDown
{
public:
    explicit CCellDropDown(CCellHandler& handler);
    ~CCellDropDown() override;

    CDropDownItems& GetItems() { return m_items; }
    // Fills in the value that the cell gets when the item in this row of the list is chosen.
    virtual bool GetItem(CCellValue& value, int index) { return m_items.GetItemAt(index, GridIndex::NotSet, value); }
    // Returns the number that the item stands for, or 0 when there is no such item.
    int GetFilteredItem(int index);
    // True when the value's text contains the text that the list is narrowed to.
    bool MatchesFilter(const CCellValue& value) const;

    // Both are null until the list is first needed. The grid owns them.
    CGridCombo* GetCombo() const;
    CButtonList* GetListGrid() const;
    bool IsListVisible() const;
    // Returns -1 when there is no list or no current row.
    int GetListCurrentRow() const;
    // Makes the row with that text current, and returns it; GridIndex::NotSet when there is none.
    int FindListRow(const QString& text);
    // These make the nearest existing row current and put its item into the edit value, as the arrow keys do. They
    // return false without a list.
    bool SelectListRow(int row);
    bool MoveListSelection(int delta) { return SelectListRow(GetListCurrentRow() + delta); }

    CellButtonResult Activate() override;
    bool Validate(CCellValue& value, bool fromList) override;
    // Completes the text and leaves the added part selected. A list that narrows completes nothing here: its first item
    // reaches the handler's parent later, through SetValueFromList.
    bool OnTextChanged(CCellValue& value) override;
    void Close() override;
    void ResetList() override;

    // When set, activating the button while the list is open closes the list.
    bool closeOnSecondClick = false;

protected:
    // A drop-down with a pop-up of its own kind makes it here, as a child of the grid.
    virtual CGridCombo* CreateCombo(CGridBasic& grid);

private:
    const CCellProperty& GetProperty() const;
    bool CanChoose() const;
    [[nodiscard]] bool EnsureCombo();
    void OpenList();
    void PositionList();
    int GetListWidth(int cellWidth);
    std::optional<int> FindItem(const CCellValue& value);
    void OnNarrowed();

    CDropDownItems m_items;
    QPointer<CGridCombo> m_combo;
};

// Places the list under the cell if it fits on the screen there, else above it. All rectangles are in screen
// coordinates.
QRect PlaceDropDownList(const QRect& cell, const QSize& size, const QRect& screen);
