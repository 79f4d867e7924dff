#include "report/objects/tables/CGridPageCutter.h"

#include "paint/measures/CMetricsContext.h"
#include "paint/measures/ConvertUnits.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/PrintGeometry.h"
#include "report/objects/tables/CPrintGrid.h"

#include <cmath>

CGridPageCutter::CGridPageCutter(CPrintGrid& grid, Qt::Orientation direction, CPrintOutput& output)
    : m_grid(grid), m_direction(direction), m_output(output)
{
    const CGridInterRect data = grid.GetDataRange();
    const bool isHorizontal = direction == Qt::Horizontal;
    m_count = isHorizontal ? grid.GetColumnCount() : grid.GetRowCount();
    m_dataFirst = isHorizontal ? data.left : data.top;
    m_dataEnd = isHorizontal ? data.right : data.bottom;
}

std::optional<CPrintGridLines> CGridPageCutter::Cut(const CPrintGridLines* before, int room, Overflow overflow,
    bool mustStay)
{
    m_result = {};
    m_result.openPiece = before ? before->openPiece : nullptr;
    m_result.first = m_result.end = !before ? m_dataFirst : before->end - (before->openPiece ? 1 : 0);
    m_room = overflow == Overflow::Ignore ? std::numeric_limits<qint64>::max() : room;
    // The pixel is for the margins, which are rounded too.
    m_tolerance = m_direction == Qt::Horizontal ? GetPaperRounding(m_output) + 1 : 0;

    AddWhole(0, m_dataFirst);
    for (int index = m_dataEnd; index < m_count; ++index)
        TakeRoom(m_grid.GetItemPixels(m_direction, index, m_output));
    AddRange(mustStay);

    const bool isThrough = m_result.end == m_dataEnd && !m_result.openPiece && Fits(0);
    if (!mustStay && !isThrough && (m_result.end == m_result.first || overflow == Overflow::KeepTogether))
        return {};
    AddPartlyFitting();
    AddWhole(m_dataEnd, m_count);
    return std::move(m_result);
}

bool CGridPageCutter::Fits(int pixels) const
{
    return pixels <= m_room + std::max(0.0, m_tolerance + GetRounding(pixels));
}

void CGridPageCutter::TakeRoom(int pixels)
{
    m_room -= pixels;
    m_tolerance += GetRounding(pixels);
}

// Most widths are whole tenths of a millimetre in the definition. Any other width counts as it is.
double CGridPageCutter::GetRounding(int pixels) const
{
    if (m_direction == Qt::Vertical)
        return 0;
    const CMetricsContext metrics(&m_output);
    const auto convert = [&](double length, MeasureUnit from, MeasureUnit to) {
        return ConvertUnitsF(length, from, to, &metrics, m_direction);
    };
    const double tenths = std::round(convert(pixels, MeasureUnit::Pixels, MeasureUnit::TenthMillimetres));
    const double rounding = pixels - convert(tenths, MeasureUnit::TenthMillimetres, MeasureUnit::Pixels);
    return std::abs(rounding) <= 0.5 ? rounding : 0;
}

void CGridPageCutter::AddWhole(int from, int to)
{
    for (int index = from; index < to; ++index) {
        const int pixels = m_grid.GetItemPixels(m_direction, index, m_output);
        m_result.lines.push_back({index, pixels, nullptr, false});
        TakeRoom(pixels);
    }
}

void CGridPageCutter::AddRange(bool mustStay)
{
    // Lines without any size don't count as progress, or a page could end up with nothing but the fixed lines.
    const qint64 roomAtFirst = m_room;
    while (m_result.end < m_dataEnd && AddNext(mustStay && m_room == roomAtFirst)) {
    }
    if (m_result.end == m_dataEnd || m_result.openPiece)
        return;

    const CPrintGridLines full = m_result;
    const qint64 roomWhenFull = m_room;
    GiveBackMergedRows();
    if (m_room != roomAtFirst)
        return;
    if (mustStay) {
        m_result = full;
        m_room = roomWhenFull;
    } else {
        m_result.end = m_result.first;
    }
}

bool CGridPageCutter::AddNext(bool force)
{
    const int index = m_result.end;
    const int pixels = m_grid.GetItemPixels(m_direction, index, m_output);
    if (!m_result.openPiece && (Fits(pixels) || pixels == 0)) {
        AddWhole(index, ++m_result.end);
        return true;
    }

    const int room = static_cast<int>(std::clamp<qint64>(m_room, 0, std::numeric_limits<int>::max()));
    CPrintGridLine line{index, pixels, nullptr, false};
    if (m_direction == Qt::Vertical)
        line.piece = m_grid.FitNextRow(index, m_result.openPiece.get(), room, force, m_output);
    if (line.piece)
        line.pixels = line.piece->height;
    else if (!force)
        return false;

    // A row or column that is too large for any page is cut off, so that the fixed ones after it stay on the page.
    if (line.pixels > room && room > 0) {
        line.pixels = room;
        line.isCut = true;
    }
    m_result.openPiece = line.piece && !line.piece->isLast ? line.piece : nullptr;
    m_room -= line.pixels;
    m_result.lines.push_back(std::move(line));
    ++m_result.end;
    return !m_result.openPiece;
}

void CGridPageCutter::GiveBackMergedRows()
{
    while (m_direction == Qt::Vertical && m_result.end > m_result.first && m_grid.IsRowJoined(m_result.end)
           && !m_result.lines.back().piece) {
        m_room += m_result.lines.back().pixels;
        m_result.lines.pop_back();
        --m_result.end;
    }
}

// Shows the part of the next line that still fits. That line stays outside the range, so the next page prints it whole.
void CGridPageCutter::AddPartlyFitting()
{
    const bool isWanted = m_grid.HasPrintFlag(
        m_direction == Qt::Horizontal ? GridPrintFlag::RightPageCell : GridPrintFlag::BottomPageCell);
    if (!isWanted || m_result.end == m_dataEnd || m_result.openPiece || m_room <= 0)
        return;
    const int pixels =
        static_cast<int>(std::min<qint64>(m_room, m_grid.GetItemPixels(m_direction, m_result.end, m_output)));
    m_result.lines.push_back({m_result.end, pixels, nullptr, true});
}
