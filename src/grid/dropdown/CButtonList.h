#pragma once

#include "grid/lists/CStringGrid.h"

class CButtonList;
class CCellProperty;

// The source index of a row or column.
using CGridRealIndex = int;

struct CButtonListMouseInfo
{
    QMouseEvent* event;
    CButtonList* list;
    int column;
    int row;
    // A receiver sets this to keep the list from choosing the row.
    bool handled = false;
};

// The list of a drop-down: its items, and an empty row that stands for no item. The current row follows the mouse, and
// a click or Return chooses it. The list's frame owns it.
class CButtonList : public CStringGrid
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CButtonList, CStringGrid)

    explicit CButtonList(CGridBasicFrame& frame);

    // Takes the column widths from the property, which it borrows and reads again at every resize. Columns without a
    // width of their own share `width`.
    void ApplyColumnWidths(const CCellProperty* property, int width);

    int GetRowCount() const override { return CStringGrid::GetRowCount() + 1; }
    bool GetCellValue(CCellValue& value, int row, int column, CellParts parts) override;
    int SetCurrentCell(int row, int column, GridMoves flags = {}) override;
    // Makes the row current without emitting a signal. A negative row leaves no row current.
    void ShowRow(int row);

Q_SIGNALS:
    // Emitted just before the row becomes current.
    void DropDownSelect(CButtonList* pGrid, CGridRealIndex activeRow, CGridRealIndex activeColumn);
    void DropDownSave();
    void DropDownStartEdit();
    void DropDownCancel();
    void DropDownMousePressEvent(CButtonListMouseInfo& info);
    // Emitted for a key that is meant for the cell, because the open list receives all keys.
    void DropDownKeyPressEvent(QKeyEvent* event);

protected:
    bool CanSelectCell(int row, int column) override;
    // The list gets the focus by being opened, and that must not select a row.
    void OnFocusGained() override {}
    // Scrolling must not select a row either.
    void OnScrolled(bool) override {}
    // The current row is shown by its colours alone, without a frame.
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
