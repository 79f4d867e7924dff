#pragma once

#include "report/objects/tables/CPrintGridDefinitionItem.h"

class CPrintGridObject;

// Fills every position of a table whose cells have their places, and finds the sizes of its
// rows and columns. Each cell is filled once, so that its phases run once.
class CColumnGridLayout
{
public:
    // page.room gives the width that the table has on a page, and the first leadingColumns columns repeat on every
    // page. Cells are filled column by column or row by row, and in that order see each other's variables.
    CColumnGridLayout(CPrintGridObject& owner, CPrintGridDefinitionItem& table, const CPrintCellRequest& page,
        int leadingColumns, bool columnWise);

    void Run();

private:
    struct Size
    {
        void Raise(int pixels) { size = std::max(size, pixels); }
        void Limit(int pixels) { max = std::min(max, std::max(pixels, 0)); }
        int Get() const { return std::min(size, max); }
        bool IsUntouched() const { return size == 0 && max == CPrintCellRequest::Unbounded; }

        int size = 0;
        int max = CPrintCellRequest::Unbounded;
    };

    void ApplyLimits(Size& size, const CDimensionalValue& min, const CDimensionalValue& max,
        const CMetricsContext& metrics, Qt::Orientation direction) const;
    void StartColumn(int column);
    bool FitsPageMargin(int column) const;
    void FitToPageMargin(int column);
    CMetricsContext MakeLineMetrics(const CPrintCellVariant* variant) const;
    void FillCell(int row, int column);
    CPrintCellRequest MakeRequest(int width, int height = CPrintCellRequest::Unbounded) const;
    int GetWidth(int column) const;
    int GetMergedWidth(int column, int span) const;
    void MeasureHeights();
    void GrowRows(int row, int lastRow, int height);
    void ApplySizes();

    CPrintGridObject& m_owner;
    CPrintGridDefinitionItem& m_table;
    const CPrintCellRequest& m_page;
    const int m_leadingColumns;
    const bool m_isColumnWise;
    // The line spacing of the table's font, in pixels.
    const int m_lineSpacing;
    std::vector<Size> m_rows;
    std::vector<Size> m_columns;
    // The cells whose rows grow to their content.
    std::vector<CGridCell> m_growing;
};
