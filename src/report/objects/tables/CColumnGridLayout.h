#pragma once

#include "report/objects/tables/CPrintGridDefinitionItem.h"

class CPrintGridObject;

// Fills every position of a table whose cells have their places, and finds the sizes of its
// rows and columns. Each cell is filled once, so that its phases run once.
class CColumnGridLayout
{
public:
    // The page's room is the width that the table has there; its first columns repeat on every page.
    CColumnGridLayout(CPrintGridObject& owner, CPrintGridDefinitionItem& table, const CPrintCellRequest& page, int leadingColumns);

    // Column by column, or row by row: the order in which cells see each other's variables.
    void Run(bool columnWise);

private:
    struct Size
    {
        void Raise(int pixels) { size = std::max(size, pixels); }
        void Limit(int pixels) { max = std::min(max, std::max(pixels, 0)); }
        int Get() const { return std::min(size, max); }

        int size = 0;
        int max = CPrintCellRequest::Unbounded;
    };

    void ApplyLimits(Size& size, const CDimensionalValue& min, const CDimensionalValue& max, const CMetricsContext& metrics, Qt::Orientation direction) const;
    void StartColumn(int column);
    void FitToPageMargin(int column);
    void FillCell(int row, int column);
    CPrintCellRequest MakeRequest(int width, int height = CPrintCellRequest::Unbounded) const;
    int GetMergedWidth(int column, int span) const;
    void MeasureHeights();
    void GrowRows(int row, int lastRow, int height);
    void ApplySizes();

    CPrintGridObject& m_owner;
    CPrintGridDefinitionItem& m_table;
    const CPrintCellRequest& m_page;
    const int m_leadingColumns;
    std::vector<Size> m_rows;
    std::vector<Size> m_columns;
    // The cells whose rows grow to their content.
    std::vector<CGridCell> m_growing;
};
