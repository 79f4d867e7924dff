#pragma once

#include "grid/axes/CRealDistances.h"
#include "grid/axes/GridIndexes.h"

#include <QFlags>

class CGridGeometry;
class CMetricsContext;

namespace ZentaGrid {

// The size of one row or column: the measure that was given, and the pixels that follow from it.
struct CWidthHeight
{
    CRealDistance measure = NoDistance;
    // Where the item ends, counted from the start of the first item. An item that isn't shown has no pixels and ends
    // where the item before it ends.
    int end = 0;
    int pixels = 0;
    // The size in pixels before rounding, also for an item that isn't shown; negative until the measure is converted.
    double size = -1;
    // The sum of the sizes of this item and all items before it.
    double total = -1;
};

// One axis of a grid, that is, its columns or its rows, here called items. It knows their sizes, which of them are
// fixed, which are shown, and where they lie. Items behind the last one with a size of its own take no memory. Measures
// become pixels only when a context is given, while positions follow every change by themselves. Only one thread at a
// time may use an axis, even for reading.
class CDistances
{
public:
    enum class Reveal { PageWise = 1, WithNext = 2, EvenIfFirst = 4 };
    Q_DECLARE_FLAGS(RevealFlags, Reveal)

    // An axis without a grid serves only to keep a copy of another axis.
    explicit CDistances(CGridGeometry* grid = nullptr, Qt::Orientation direction = Qt::Horizontal)
        : m_grid(grid), m_direction(direction)
    {
    }
    Q_DISABLE_COPY(CDistances)

    // Copies everything but the grid and the sizes that are stored by source index.
    void CopyFromOther(const CDistances& other, bool withMetrics);
    // Forgets the shown range, the fixed counts, the header's size and the metrics. The other sizes stay.
    void Reset();
    // ClearAll gives every item the default size again. ResetSizes does so for the header too.
    void ClearAll();
    void ResetSizes();

    Qt::Orientation GetDirection() const { return m_direction; }
    int GetCount() const { return m_count; }
    // Asks the grid for the number of items, and notifies the grid when that number has changed.
    void UpdateCount();

    // The range of items that is shown between the fixed ones; `last` is excluded. GridIndex::NotSet and ToEnd stand
    // for all items.
    int GetFirst() const { return m_first; }
    int GetLast() const { return m_last; }
    // Returns the first shown item that follows the fixed leading items.
    int GetFirstShown() const { return std::max(m_first, m_leading); }
    void SetFirst(int first) { SetRange(first, m_last); }
    void SetRange(int first, int last);
    int GetLeading() const { return m_leading; }
    int GetTrailing() const { return m_trailing; }
    void SetFixedCounts(int leading, int trailing);
    bool HasNoFixedItems() const { return m_leading == 0 && m_trailing == 0; }
    bool IsRangeActive() const { return !HasNoFixedItems() || m_first != GridIndex::NotSet; }
    bool IsShown(int index) const;

    // The origin is an offset in pixels that is added to every position.
    int GetOrigin() const { return m_origin; }
    void SetOrigin(int origin) { m_origin = origin; }
    bool IsHeaderShown() const { return m_isHeaderShown; }
    void SetHeaderShown(bool shown) { m_isHeaderShown = shown; }

    // The index may also be GridIndex::Header or Default. An item without a measure of its own gives the default.
    CRealDistance GetMeasure(int index) const;
    // Returns NoDistance while the header has no size of its own.
    const CRealDistance& GetHeaderMeasure() const { return m_header.measure; }
    // The index may also be GridIndex::Header or Default; other negative indexes are ignored.
    void SetItem(int index, const CRealDistance& measure);
    void ClearItems();
    CRealDistances& GetRealDistances() { return m_realDistances; }
    const CRealDistances& GetRealDistances() const { return m_realDistances; }

    bool IsMeasured() const { return m_dpi != 0; }
    bool IsMeasuredForPrinting() const { return m_isForPrinting; }
    // A frozen axis keeps its pixel sizes when Recalculate is called or the grid updates its metrics.
    bool IsFrozen() const { return m_isFrozen; }
    void SetFrozen(bool frozen) { m_isFrozen = frozen; }
    void Recalculate(const CMetricsContext& context);
    void MeasureFont(const CMetricsContext& context);
    // Measures the axis unless it is measured already. A null context stands for the grid's own.
    void EnsureMetrics(const CMetricsContext* context);
    void ComputeSizes(const CMetricsContext& context);
    // Converts only the items' own measures to pixels; ComputeSizes converts the default and the header too.
    void ComputePositions(const CMetricsContext& context);

    // Counts the items that fit in the grid's view. On paper the whole shown range fits.
    void UpdateShownRange();
    int GetFullyShown() const { return m_fullyShown; }
    int GetPartlyShown() const { return m_partlyShown; }
    int GetScreenCount() const { return m_screenCount; }

    int ScreenToDataIndex(int screen) const;
    // An item that isn't shown gets the screen index of the next item that is.
    int DataToScreenIndex(int index) const;

    // Returns the pixel at which the item starts, or 0 for the header.
    int GetPosition(int index) const;
    // Returns the screen index at that pixel. Beyond the last item it goes on counting in default sizes.
    int IndexFromPixel(int pixel) const;
    // Returns the pixels that the item, or GridIndex::Default, takes on the screen. That is 0 for a hidden header, and
    // for an item that isn't shown unless it lies behind the last item with a size of its own.
    int GetItemSize(int index) const;
    // Returns the item's size in pixels, whether it is shown or not.
    int ItemPixels(int index) const;
    // Converts the item's measure to pixels for this context, without storing the result.
    int MeasureItem(const CMetricsContext& context, int index) const;
    // Both add up the pixels from the first item to just before the second, shown or not. When the second comes first,
    // the sum is 0 and the distance is negative.
    int SumPixels(const CMetricsContext* context, int from, int to);
    int GetDistanceBetween(int a, int b) const;

    // Returns true when the axis has to scroll to show the item, and sets `first` to the item to scroll to.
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
