#pragma once

#include "grid/buttons/CCellButton.h"
#include "grid/dropdown/CDropDownItems.h"

class CGridCombo;

// The button that offers the items of the cell's list: it opens them under the cell, completes
// what is typed, narrows them, and refuses a text that is none of them. GUI thread.
class CCellDropDown : public CCellArrowDown
{
public:
    explicit CCellDropDown(CCellHandler& handler);
    ~CCellDropDown() override;

    CDropDownItems& GetItems() { return m_items; }
    // Null until the list is first needed.
    CGridCombo* GetCombo() const { return m_combo.get(); }
    bool IsListVisible() const;

    CellButtonResult Activate() override;
    bool Validate(CCellValue& value, bool fromList) override;
    // The completion is left selected. A list that narrows completes nothing: its first item
    // reaches the handler's parent later.
    bool OnTextChanged(CCellValue& value) override;
    void Close() override;
    void ResetList() override;

private:
    const CCellProperty& GetProperty() const;
    CGridCombo& EnsureCombo();
    void OpenList();
    void PositionList();
    int GetListWidth(int cellWidth);
    std::optional<int> FindItem(const CCellValue& value);
    void OnNarrowed();

    CDropDownItems m_items;
    std::unique_ptr<CGridCombo> m_combo;
};

// Under the cell when it fits on the screen, else above it. All in the screen's coordinates.
QRect PlaceDropDownList(const QRect& cell, const QSize& size, const QRect& screen);
