#pragma once

#include "grid/core/CGrid.h"

// The items that a string grid shows; the handler of a drop-down cell is one.
class CStringGridSource
{
public:
    virtual ~CStringGridSource() = default;

    virtual bool HasItems() const = 0;
    virtual int GetItemColumnCount() const = 0;
    virtual int GetItemRowCount() const = 0;
    // -1 while there is no filter.
    virtual int GetFilteredRowCount() const { return -1; }
    virtual void GetItemValue(CCellValue& value, int row, int column) = 0;
    // True when the texts of that column are in order, whatever the case of their letters.
    virtual bool IsSortedBy(int /*column*/) const { return false; }
    // A grid begins to show the items.
    virtual void OnBound() {}
};

// A grid without lines over a list of items. GUI thread.
class CStringGrid : public CGrid
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CStringGrid, CGrid)

    explicit CStringGrid(const QmWidgetBase* parent = nullptr);

    // Borrowed until the next call; null leaves the grid empty.
    void SetDropDownOwner(CStringGridSource* source);
    CStringGridSource* GetDropDownOwner() const { return m_source; }

    int GetColumnCount() const override { return m_source ? m_source->GetItemColumnCount() : 0; }
    int GetRowCount() const override { return m_source ? m_source->GetItemRowCount() : 0; }
    bool GetCellValue(CCellValue& value, int row, int column, CellParts parts) override;

private:
    CStringGridSource* m_source = nullptr;
};
