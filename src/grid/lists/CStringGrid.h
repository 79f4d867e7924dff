#pragma once

#include "grid/core/CGrid.h"

// Supplies the items that a CStringGrid shows. For a drop-down, the CCellHandler does this.
class CStringGridSource
{
public:
    virtual ~CStringGridSource() = default;

    virtual bool HasItems() const = 0;
    virtual int GetItemColumnCount() const = 0;
    virtual int GetItemRowCount() const = 0;
    // Returns -1 while the items aren't filtered.
    virtual int GetFilteredRowCount() const { return -1; }
    virtual void GetItemValue(CCellValue& value, int row, int column) = 0;
    // True when the texts of that column are in order, whatever the case of their letters.
    virtual bool IsSortedBy(int /*column*/) const { return false; }
    // Called when a grid begins to show the items.
    virtual void OnBound() {}
};

// A grid without lines over a list of items. GUI thread.
class CStringGrid : public CGrid
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CStringGrid, CGrid)

    explicit CStringGrid(const QmWidgetBase* parent = nullptr);

    // The source is borrowed until the next call. Null leaves the grid empty.
    void SetDropDownOwner(CStringGridSource* source);
    CStringGridSource* GetDropDownOwner() const { return m_source; }

    int GetColumnCount() const override { return m_source ? m_source->GetItemColumnCount() : 0; }
    int GetRowCount() const override { return m_source ? m_source->GetItemRowCount() : 0; }
    bool GetCellValue(CCellValue& value, int row, int column, CellParts parts) override;

private:
    CStringGridSource* m_source = nullptr;
};
