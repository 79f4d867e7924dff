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
    // What the cell becomes when the item in that row of the list is chosen.
    virtual bool GetItem(CCellValue& value, int index) { return m_items.GetItemAt(index, GridIndex::NotSet, value); }
    // The number that the item stands for, or 0 without such an item.
    int GetFilteredItem(int index);
    // Whether the list, as it is narrowed now, would show the value.
    bool MatchesFilter(const CCellValue& value) const;

    // Both are null until the list is first needed. The grid owns them.
    CGridCombo* GetCombo() const;
    CButtonList* GetListGrid() const;
    bool IsListVisible() const;
    // -1 without a list or a current row.
    int GetListCurrentRow() const;
    // Makes the row with that text current, and returns it; GridIndex::NotSet when there is none.
    int FindListRow(const QString& text);
    // They make the nearest row that exists current and put its item into the cell's edit, as the arrow keys
    // do. False without a list.
    bool SelectListRow(int row);
    bool MoveListSelection(int delta) { return SelectListRow(GetListCurrentRow() + delta); }

    CellButtonResult Activate() override;
    bool Validate(CCellValue& value, bool fromList) override;
    // The completion is left selected. A list that narrows completes nothing: its first item
    // reaches the handler's parent later.
    bool OnTextChanged(CCellValue& value) override;
    void Close() override;
    void ResetList() override;

    // Otherwise a list that is open stays open when the button is activated again.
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

// Under the cell when it fits on the screen, else above it. All in the screen's coordinates.
QRect PlaceDropDownList(const QRect& cell, const QSize& size, const QRect& screen);
