#pragma once

#include "grid/axes/CRealDistances.h"
#include "grid/axes/GridIndexes.h"

#include <QFlags>

class CGridGeometry;
class CMetricsContext;

namespace ZentaGrid {

// The size of one row or column as it was given, and what that comes to in pixels.
struct CWidthHeight
{
    CRealDistance measure = NoDistance;
    // Where it ends, from the start of the first item. An item that isn't shown ends where
    // the one before it does, and has no pixels.
    int end = 0;
    int pixels = 0;
    // Before rounding, shown or not; below 0 until the measure is converted.
    double size = -1;
    // Of all sizes up to and with this one.
    double total = -1;
};

// The columns or the rows of a grid: their sizes, which of them are fixed and which are
// shown, and where they lie. Items behind the last one that has a size of its own cost
// nothing. Measures become pixels when a context is given; positions always follow the range
// and the sizes in pixels. One thread at a time, for reading too.
class CDistances
{
public:
    enum class Reveal { PageWise = 1, WithNext = 2, EvenIfFirst = 4 };
    Q_DECLARE_FLAGS(RevealFlags, Reveal)

    // Without a grid it only keeps a copy of another axis.
    explicit CDistances(CGridGeometry* grid = nullptr, Qt::Orientation direction = Qt::Horizontal) : m_grid(grid), m_direction(direction) {}
    Q_DISABLE_COPY(CDistances)

    // All but the grid and the real distances.
    void CopyFromOther(const CDistances& other, bool withMetrics);
    // Range, fixed counts, header size and metrics; the default and the items stay.
    void Reset();
    // No item has a size of its own any more; with ResetSizes the header neither.
    void ClearAll();
    void ResetSizes();

    Qt::Orientation GetDirection() const { return m_direction; }
    int GetCount() const { return m_count; }
    // Asks the grid, and tells it of a change.
    void UpdateCount();

    // The range between the fixed items: GridIndex::NotSet and ToEnd for all of it. The last is excluded.
    int GetFirst() const { return m_first; }
    int GetLast() const { return m_last; }
    // The first item behind the leading ones that is shown.
    int GetFirstShown() const { return std::max(m_first, m_leading); }
    void SetFirst(int first) { SetRange(first, m_last); }
    void SetRange(int first, int last);
    int GetLeading() const { return m_leading; }
    int GetTrailing() const { return m_trailing; }
    void SetFixedCounts(int leading, int trailing);
    bool HasNoFixedItems() const { return m_leading == 0 && m_trailing == 0; }
    bool IsRangeActive() const { return !HasNoFixedItems() || m_first != GridIndex::NotSet; }
    bool IsShown(int index) const;

    // In pixels, added to every position.
    int GetOrigin() const { return m_origin; }
    void SetOrigin(int origin) { m_origin = origin; }
    bool IsHeaderShown() const { return m_isHeaderShown; }
    void SetHeaderShown(bool shown) { m_isHeaderShown = shown; }

    // Of an item, GridIndex::Header or Default. What has no measure gives the default one.
    CRealDistance GetMeasure(int index) const;
    // NoDistance while the header has no size of its own.
    const CRealDistance& GetHeaderMeasure() const { return m_header.measure; }
    // Also for the header and the default; other negative indexes are ignored.
    void SetItem(int index, const CRealDistance& measure);
    void ClearItems();
    CRealDistances& GetRealDistances() { return m_realDistances; }
    const CRealDistances& GetRealDistances() const { return m_realDistances; }

    bool IsMeasured() const { return m_dpi != 0; }
    bool IsMeasuredForPrinting() const { return m_isForPrinting; }
    // Recalculate and the grid's metrics leave frozen sizes as they are.
    bool IsFrozen() const { return m_isFrozen; }
    void SetFrozen(bool frozen) { m_isFrozen = frozen; }
    void Recalculate(const CMetricsContext& context);
    void MeasureFont(const CMetricsContext& context);
    // Null takes the grid's context.
    void EnsureMetrics(const CMetricsContext* context);
    void ComputeSizes(const CMetricsContext& context);
    // As ComputeSizes, but for the default and the header.
    void ComputePositions(const CMetricsContext& context);

    // Counts what fits in the grid's view; on paper all of the range does.
    void UpdateShownRange();
    int GetFullyShown() const { return m_fullyShown; }
    int GetPartlyShown() const { return m_partlyShown; }
    int GetScreenCount() const { return m_screenCount; }

    int ScreenToDataIndex(int screen) const;
    // Items that aren't shown share the place of the next one that is.
    int DataToScreenIndex(int index) const;

    // Where the item starts; 0 for the header.
    int GetPosition(int index) const;
    // A screen index; behind the items it goes on counting in default sizes.
    int IndexFromPixel(int pixel) const;
    // As shown: 0 for a header or an item with a record that isn't. Also of GridIndex::Default.
    int GetItemSize(int index) const;
    // Shown or not.
    int ItemPixels(int index) const;
    // Converted anew.
    int MeasureItem(const CMetricsContext& context, int index) const;
    // Of the items from one up to the other, shown or not. The distance has a sign.
    int SumPixels(const CMetricsContext* context, int from, int to);
    int GetDistanceBetween(int a, int b) const;

    // Whether the range has to start elsewhere for the item to be seen, and where.
    bool FirstToShow(int index, int& first, RevealFlags flags = {}) const;

private:
    int GetRecordCount() const { return static_cast<int>(m_items.size()); }
    int GetRangeEnd() const;
    int GetHeaderEnd() const { return m_isHeaderShown ? m_header.end : 0; }
    int GetRoom() const;
    double ToPixels(const CMetricsContext& context, const CRealDistance& measure) const;
    const std::vector<CWidthHeight>& GetPlacedItems() const;
    double GetTotalBefore(int index) const;
    void CountShown(int first, int end, int extent);
    int PageBefore(int first, int extent) const;

    CGridGeometry* m_grid;
    Qt::Orientation m_direction;

    mutable std::vector<CWidthHeight> m_items;
    mutable bool m_isPlaced = true;
    CWidthHeight m_default;
    CWidthHeight m_header;
    CRealDistances m_realDistances;

    int m_count = 0;
    int m_first = GridIndex::NotSet;
    int m_last = GridIndex::ToEnd;
    int m_leading = 0;
    int m_trailing = 0;
    int m_origin = 0;
    int m_fullyShown = 0;
    int m_partlyShown = 0;
    int m_screenCount = 0;

    int m_dpi = 0;
    bool m_isHeaderShown = false;
    bool m_isFrozen = false;
    bool m_isForPrinting = false;
};
Q_DECLARE_OPERATORS_FOR_FLAGS(CDistances::RevealFlags)

} // namespace ZentaGrid
