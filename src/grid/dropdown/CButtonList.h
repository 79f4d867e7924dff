#pragma once

#include "grid/lists/CStringGrid.h"

class CButtonList;
class CCellProperty;

// A source index.
using CGridRealIndex = int;

struct CButtonListMouseInfo
{
    QMouseEvent* event;
    CButtonList* list;
    int column;
    int row;
    // Set by a receiver, it keeps the list from choosing the row.
    bool handled = false;
};

// The list of a drop-down: its items and an empty row that stands for none. The current row
// follows the mouse; a click or Return chooses it. Its frame owns it.
class CButtonList : public CStringGrid
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CButtonList, CStringGrid)

    explicit CButtonList(CGridBasicFrame& frame);

    // Borrows the property for its widths, also at every resize; columns without one share this width.
    void ApplyColumnWidths(const CCellProperty* property, int width);

    int GetRowCount() const override { return CStringGrid::GetRowCount() + 1; }
    bool GetCellValue(CCellValue& value, int row, int column, CellParts parts) override;
    int SetCurrentCell(int row, int column, GridMoves flags = {}) override;
    // Nobody is told; a negative row leaves none current.
    void ShowRow(int row);

Q_SIGNALS:
    // Before the row becomes current.
    void DropDownSelect(CButtonList* pGrid, CGridRealIndex activeRow, CGridRealIndex activeColumn);
    void DropDownSave();
    void DropDownStartEdit();
    void DropDownCancel();
    void DropDownMousePressEvent(CButtonListMouseInfo& info);
    // A key that is meant for the cell; the open list gets all of them.
    void DropDownKeyPressEvent(QKeyEvent* event);

protected:
    bool CanSelectCell(int row, int column) override;
    // It has the focus by being open, which chooses nothing.
    void OnFocusGained() override {}
    // Nor does scrolling.
    void OnScrolled(bool) override {}
    // The current row's colours are all of its mark.
    void DrawCurrentCell(QmPainter&) override {}
    void keyPressEvent(QKeyEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void mousePressEvent(QMouseEvent* event) override;
    void resizeEvent(QResizeEvent* event) override;

private:
    void Choose(CGridCell cell);

    CFontElementPtr m_highlight;
    const CCellProperty* m_property = nullptr;
};
