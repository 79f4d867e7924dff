#include "grid/axes/CDistances.h"

#include "grid/core/CGridGeometry.h"
#include "paint/measures/ConvertUnits.h"

#include <cmath>

namespace ZentaGrid {

namespace {

// Positions are limited to this value. It lies far outside any page, yet adding two positions can't overflow.
constexpr int FarAway = std::numeric_limits<int>::max() / 4;

int ToPosition(qint64 pixels)
{
    return static_cast<int>(std::clamp<qint64>(pixels, -FarAway, FarAway));
}

int Round(double pixels)
{
    return static_cast<int>(std::round(std::clamp<double>(pixels, -FarAway, FarAway)));
}

int ToIndex(qint64 index)
{
    return static_cast<int>(std::clamp<qint64>(index, GridIndex::First, GridIndex::ToEnd));
}

void SetSize(CWidthHeight& item, double pixels)
{
    item.size = item.total = pixels;
    item.end = item.pixels = Round(pixels);
}

} // namespace

void CDistances::CopyFromOther(const CDistances& other, bool withMetrics)
{
    m_direction = other.m_direction;
    m_items = other.m_items;
    m_isPlaced = other.m_isPlaced;
    m_default = other.m_default;
    m_header = other.m_header;
    m_count = other.m_count;
    m_first = other.m_first;
    m_last = other.m_last;
    m_leading = other.m_leading;
    m_trailing = other.m_trailing;
    m_origin = other.m_origin;
    m_fullyShown = other.m_fullyShown;
    m_partlyShown = other.m_partlyShown;
    m_screenCount = other.m_screenCount;
    m_isHeaderShown = other.m_isHeaderShown;
    m_isFrozen = other.m_isFrozen;
    m_isForPrinting = other.m_isForPrinting;
    if (withMetrics)
        m_dpi = other.m_dpi;
}

void CDistances::Reset()
{
    SetRange(GridIndex::NotSet, GridIndex::ToEnd);
    SetFixedCounts(0, 0);
    m_count = m_fullyShown = m_partlyShown = m_screenCount = m_dpi = 0;
    m_header.measure = NoDistance;
}

void CDistances::ClearItems()
{
    m_items.clear();
}

void CDistances::ClearAll()
{
    ClearItems();
    m_realDistances.Clear();
}

void CDistances::ResetSizes()
{
    m_header.measure = NoDistance;
    ClearAll();
}

void CDistances::UpdateCount()
{
    if (!m_grid)
        return;
    const int count = m_direction == Qt::Horizontal ? m_grid->GetColumnCountForRow(GridIndex::NotSet)
                                                    : m_grid->GetRowCountForColumn(GridIndex::NotSet);
    if (count == m_count)
        return;
    m_count = count;
    m_isPlaced = false;
    m_grid->OnItemCountChanged(m_direction);
}

void CDistances::SetRange(int first, int last)
{
    m_isPlaced = m_isPlaced && first == m_first && last == m_last;
    m_first = first;
    m_last = last;
}

void CDistances::SetFixedCounts(int leading, int trailing)
{
    m_leading = std::max(leading, 0);
    m_trailing = std::max(trailing, 0);
    m_isPlaced = false;
}

int CDistances::GetRangeEnd() const
{
    if (m_last == GridIndex::ToEnd || m_last == GridIndex::NotSet)
        return GridIndex::ToEnd;
    return std::max(GetFirstShown(), std::min(m_last, m_count - m_trailing));
}

bool CDistances::IsShown(int index) const
{
    return index < m_leading || (index >= GetFirstShown() && index < GetRangeEnd()) || index >= m_count - m_trailing;
}

CRealDistance CDistances::GetMeasure(int index) const
{
    CRealDistance own = NoDistance;
    if (index == GridIndex::Header)
        own = m_header.measure;
    else if (index >= 0 && index < GetRecordCount())
        own = m_items[index].measure;
    return IsDistanceSet(own) ? own : m_default.measure;
}

void CDistances::SetItem(int index, const CRealDistance& measure)
{
    if (index == GridIndex::Default) {
        m_default.measure = measure;
    } else if (index == GridIndex::Header) {
        m_header.measure = measure;
    } else if (index >= 0) {
        if (index >= GetRecordCount())
            m_items.resize(std::size_t(index) + 1);
        m_items[index] = {measure};
        if (measure.unit == MeasureUnit::Pixels && IsDistanceSet(measure))
            m_items[index].size = std::max(measure.value, 0);
        m_isPlaced = false;
    }
}

void CDistances::Recalculate(const CMetricsContext& context)
{
    if (!m_isFrozen)
        MeasureFont(context);
    UpdateShownRange();
}

void CDistances::MeasureFont(const CMetricsContext& context)
{
    m_dpi = context.GetDpi(m_direction);
    ComputeSizes(context);
}

void CDistances::EnsureMetrics(const CMetricsContext* context)
{
    if (!IsMeasured())
        MeasureFont(context ? *context : m_grid ? m_grid->MakeMetricsContext() : CMetricsContext());
}

double CDistances::ToPixels(const CMetricsContext& context, const CRealDistance& measure) const
{
    const CRealDistance usual{m_direction == Qt::Horizontal ? 7 : 1, MeasureUnit::Characters};
    return std::max(0.0,
        (IsDistanceSet(measure) ? measure : usual).ConvertToDeviceDouble(&context, MeasureUnit::Pixels, m_direction));
}

void CDistances::ComputeSizes(const CMetricsContext& context)
{
    m_isForPrinting = context.IsPrinting();
    SetSize(m_default, ToPixels(context, m_default.measure));
    SetSize(m_header, IsDistanceSet(m_header.measure) ? ToPixels(context, m_header.measure) : m_default.size);
    if (m_grid && m_grid->HasOption(GridOption::RedrawSuspended))
        m_header.end = 0;
    ComputePositions(context);
}

void CDistances::ComputePositions(const CMetricsContext& context)
{
    // Measuring a font is slow, so the factor is kept as long as neighbouring items share their unit.
    MeasureUnit unit = MeasureUnit::Pixels;
    double pixelsPerUnit = 1;
    for (CWidthHeight& item : m_items) {
        if (!IsDistanceSet(item.measure))
            continue;
        if (item.measure.unit != unit) {
            unit = item.measure.unit;
            pixelsPerUnit = ToPixels(context, {1, unit});
        }
        item.size = std::max(item.measure.value, 0) * pixelsPerUnit;
    }
    m_isPlaced = false;
}

const std::vector<CWidthHeight>& CDistances::GetPlacedItems() const
{
    if (m_isPlaced)
        return m_items;
    double total = 0;
    double shown = 0;
    for (int index = 0; index < GetRecordCount(); ++index) {
        CWidthHeight& item = m_items[index];
        if (!IsDistanceSet(item.measure) || item.size < 0)
            item.size = std::max(m_default.size, 0.0);
        const double size = IsShown(index) ? item.size : 0;
        item.total = total += item.size;
        item.pixels = Round(size);
        item.end = Round(shown += size);
    }
    m_isPlaced = true;
    return m_items;
}

int CDistances::GetRoom() const
{
    const QSize view = m_grid->Oriented(m_grid->GetViewSize());
    return (m_direction == Qt::Horizontal ? view.width() : view.height())
           - GetDistanceBetween(m_count - m_trailing, m_count) - GetItemSize(GridIndex::Header);
}

void CDistances::UpdateShownRange()
{
    UpdateCount();
    const int trailing = std::min(m_trailing, m_count);
    const int end = std::min(GetRangeEnd(), m_count - trailing);
    const int first = std::min(GetFirstShown(), end);
    if (!m_grid || m_grid->IsPrinting())
        m_fullyShown = m_partlyShown = end - first;
    else
        CountShown(first, end, GetRoom() - GetDistanceBetween(0, m_leading));
    m_screenCount = std::min(m_leading, first) + trailing + m_partlyShown;
}

void CDistances::CountShown(int first, int end, int extent)
{
    int index = first;
    qint64 room = extent;
    for (; index < std::min(end, GetRecordCount()) && room > 0; ++index)
        room -= ItemPixels(index);
    if (index < end && room > 0) {
        const int size = std::max(m_default.pixels, 1);
        const int more = static_cast<int>(std::min<qint64>((room + size - 1) / size, end - index));
        index += more;
        room -= qint64(more) * size;
    }
    m_partlyShown = index - first;
    m_fullyShown = std::max(m_partlyShown - (room < 0 ? 1 : 0), 0);
}

int CDistances::ScreenToDataIndex(int screen) const
{
    if (!IsRangeActive() || screen == GridIndex::NotSet || screen == GridIndex::Header)
        return screen;
    if (screen < 0)
        return ToIndex(qint64(GetFirstShown()) + screen);
    if (screen < m_leading)
        return screen;
    const qint64 index = qint64(screen) + GetFirstShown() - m_leading;
    const int end = GetRangeEnd();
    return ToIndex(index < end || end == GridIndex::ToEnd ? index : index + m_count - m_trailing - end);
}

int CDistances::DataToScreenIndex(int index) const
{
    if (!IsRangeActive() || index < m_leading)
        return index;
    const int first = GetFirstShown();
    const int end = GetRangeEnd();
    const qint64 inTrailing =
        index < end || end == GridIndex::ToEnd ? 0 : std::max<qint64>(qint64(index) - (m_count - m_trailing), 0);
    return ToIndex(qint64(m_leading) + std::clamp(index, first, end) - first + inTrailing);
}

int CDistances::GetPosition(int index) const
{
    if (index < 0)
        return 0;
    const int records = std::min(index, GetRecordCount());
    const qint64 behindRecords = qint64(DataToScreenIndex(index)) - DataToScreenIndex(records);
    return ToPosition(qint64(m_origin) + GetHeaderEnd() + (records > 0 ? GetPlacedItems()[records - 1].end : 0)
                      + behindRecords * m_default.end);
}

int CDistances::IndexFromPixel(int pixel) const
{
    qint64 offset = qint64(pixel) - m_origin;
    if (m_isHeaderShown && offset < m_header.end)
        return GridIndex::Header;
    offset -= GetHeaderEnd();

    const auto& items = GetPlacedItems();
    const auto found = std::upper_bound(items.begin(), items.end(), offset,
        [](qint64 at, const CWidthHeight& item) { return at < item.end; });
    const int screen = DataToScreenIndex(static_cast<int>(found - items.begin()));
    if (found != items.end() || m_default.end <= 0)
        return screen;
    return ToIndex(screen + (offset - (items.empty() ? 0 : items.back().end)) / m_default.end);
}

int CDistances::GetItemSize(int index) const
{
    if (index == GridIndex::Default)
        return m_default.pixels;
    if (index < 0)
        return index == GridIndex::Header && m_isHeaderShown ? m_header.pixels : 0;
    return index < GetRecordCount() ? GetPlacedItems()[index].pixels : m_default.pixels;
}

int CDistances::ItemPixels(int index) const
{
    if (index == GridIndex::Header)
        return m_header.pixels;
    return index >= 0 && index < GetRecordCount() ? Round(GetPlacedItems()[index].size) : m_default.pixels;
}

int CDistances::MeasureItem(const CMetricsContext& context, int index) const
{
    return Round(ToPixels(context, GetMeasure(index)));
}

double CDistances::GetTotalBefore(int index) const
{
    const int records = std::clamp(index, 0, GetRecordCount());
    return (records > 0 ? GetPlacedItems()[records - 1].total : 0)
           + double(std::max(index, 0) - records) * m_default.pixels;
}

int CDistances::SumPixels(const CMetricsContext* context, int from, int to)
{
    EnsureMetrics(context);
    return from < to ? GetDistanceBetween(from, to) : 0;
}

int CDistances::GetDistanceBetween(int a, int b) const
{
    return Round(GetTotalBefore(b) - GetTotalBefore(a));
}

int CDistances::PageBefore(int first, int extent) const
{
    qint64 sum = 0;
    for (int index = first - 1; index >= m_leading; --index) {
        sum += ItemPixels(index);
        if (sum >= extent)
            return std::min(index + 1, first - 1);
    }
    return m_leading;
}

bool CDistances::FirstToShow(int index, int& first, RevealFlags flags) const
{
    first = GetFirstShown();
    if (!m_grid || index < m_leading)
        return false;
    const int extent = GetRoom();
    if (extent < 0)
        return false;

    if (index <= first && flags.testFlag(Reveal::PageWise)) {
        while (index < first)
            first = PageBefore(first, extent);
        return true;
    }
    if (index <= first) {
        if (index == first && !flags.testFlag(Reveal::EvenIfFirst))
            return false;
        // The item before it is shown too, if there is room for both.
        const bool hasContext =
            index > m_leading && GetDistanceBetween(0, m_leading) + GetDistanceBetween(index - 1, index + 1) <= extent;
        first = hasContext ? index - 1 : index;
        return true;
    }

    qint64 room = qint64(extent) - GetDistanceBetween(0, m_leading)
                  - qint64(ItemPixels(index)) * (flags.testFlag(Reveal::WithNext) ? 2 : 1);
    if (GetDistanceBetween(first, index) <= room)
        return false;
    const int present = first;
    for (first = index; first > present + 1 && ItemPixels(first - 1) <= room; --first)
        room -= ItemPixels(first - 1);
    first = std::min(first, std::max(m_count - 1, m_leading));
    return true;
}

} // namespace ZentaGrid
