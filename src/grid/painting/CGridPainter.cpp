#include "grid/painting/CGridPainter.h"

#include "grid/painting/CCellTextPainter.h"

#include <QScopeGuard>
#include <QScopedValueRollback>

namespace {

constexpr QRgb ScreenLineColor = 0xffc0c0c0;
constexpr QRgb PaperLineColor = 0xff808080;

auto SaveState(QmPainter& painter)
{
    painter.SaveDC();
    return qScopeGuard([&painter] { painter.RestoreDC(); });
}

const CFrameElement& GetOwnOrStyleFrame(const CCellValue& value)
{
    return value.frame.HasBorder() || !value.frame.shadowOffset.isNull() ? value.frame
                                                                         : std::as_const(*value.fontElement).GetFrame();
}

const CFrameLine& GetLine(const CFrameElement& frame, CFrameElement::Side side)
{
    return frame.lines[frame.flags & CFrameElement::Uniform ? CFrameElement::Left : side];
}

// Copies a uniform frame's line to all four sides, so that one side can be changed alone.
void SpreadLines(CFrameElement& frame)
{
    if (frame.flags & CFrameElement::Uniform)
        frame.lines.fill(CFrameLine(frame.lines[CFrameElement::Left]));
}

int GetScreenEnd(const ZentaGrid::CDistances& axis)
{
    return axis.DataToScreenIndex(axis.GetCount());
}

// Appends those parts of a horizontal or vertical line that run through none of the rectangles.
void AppendOutside(const QLine& line, const std::vector<QRect>& rects, QVector<QLine>& lines)
{
    const bool isUpright = line.dy() != 0;
    const auto turned = [isUpright](const QPoint& point) { return isUpright ? point.transposed() : point; };
    const int y = turned(line.p1()).y();
    const int end = turned(line.p2()).x();
    std::vector<std::pair<int, int>> gaps{{end, end}};
    for (const QRect& rect : rects) {
        const QRect gap(turned(rect.topLeft()), turned(rect.bottomRight()));
        if (gap.top() < y && y <= gap.bottom() && gap.left() < end)
            gaps.emplace_back(gap.left(), gap.right() + 1);
    }
    std::sort(gaps.begin(), gaps.end());

    int x = turned(line.p1()).x();
    for (const auto& [from, to] : gaps) {
        if (from > x)
            lines.append({turned({x, y}), turned({from, y})});
        x = std::max(x, to);
    }
}

} // namespace

CGridPainter::CGridPainter(CGridBasic& grid, const CGridDrawArgs& args)
    : m_grid(grid), m_args(args), m_painter(*args.painter), m_isOnPaper(grid.IsPrinting() || args.painter->IsPrinting())
{
    if (!m_isOnPaper)
        m_palette = grid.GetDrawPalette();
}

void CGridPainter::Draw()
{
    if (!m_painter.isActive() || !FindRange())
        return;
    const QScopedValueRollback drawingCell(m_grid.m_drawingCell);
    const auto saved = SaveState(m_painter);

    if (!m_isOnPaper || !m_grid.HasPrintFlag(GridPrintFlag::NoContents))
        DrawCells();
    if (!m_isOnPaper)
        DrawHeaders();
    m_grid.OnAfterCellsDrawn(m_args);
    if (m_grid.HasOption(GridOption::FramesAfterCells))
        CollectAllFrames();
    if (!m_grid.HasOption(GridOption::NoGridLines))
        DrawLines();
    DrawFrames();
    if (WantsMark())
        m_grid.DrawCurrentCell(m_painter);
}

bool CGridPainter::FindRange()
{
    m_grid.GetColumnAxis().UpdateCount();
    m_grid.GetRowAxis().UpdateCount();
    m_range = {0, 0, GetScreenEnd(m_grid.GetColumnAxis()) - 1, GetScreenEnd(m_grid.GetRowAxis()) - 1};

    const QRect clip = m_args.rect.isNull() ? m_painter.GetClipBoundingRect() : m_args.rect;
    if (clip.isEmpty())
        return m_isOnPaper && m_args.rect.isNull();

    // The range is widened: neighbours' frames reach into the rectangle, and so may texts from any column to the left.
    CGridInterRect met = m_grid.CellsFromRect(clip);
    met.left = 0;
    met.top -= 1;
    met.right += m_grid.HasPrintFlag(GridPrintFlag::CloseAtRight) || met.right == GridIndex::ToEnd ? 0 : 1;
    met.bottom += m_grid.HasPrintFlag(GridPrintFlag::CloseAtBottom) || met.bottom == GridIndex::ToEnd ? 0 : 1;
    m_range = m_range.Intersected(met);
    return true;
}

void CGridPainter::DrawHeaders()
{
    const bool hasColumn = m_grid.HasHeaderColumn();
    const bool hasRow = m_grid.HasHeaderRow();
    if (hasColumn && hasRow)
        DrawHeader({GridIndex::Header, GridIndex::Header});
    for (int column = m_range.left; hasRow && column <= m_range.right; ++column)
        DrawHeader({column, GridIndex::Header});
    for (int row = m_range.top; hasColumn && row <= m_range.bottom; ++row)
        DrawHeader({GridIndex::Header, row});
}

void CGridPainter::DrawHeader(CGridCell screen)
{
    const QRect rect = m_grid.GetCellRect(screen);
    if (rect.isEmpty())
        return;
    const auto saved = SaveState(m_painter);
    m_grid.m_drawingCell = screen;
    m_grid.DrawHeaderSection(m_painter, screen);
    if (!ReadValue(m_grid.ScreenToData(screen)))
        return;
    SelectFont();
    const QRgb color = m_value.fontElement->GetTextColor();
    m_painter.setPen(color != NoColor ? QColor::fromRgba(color) : m_palette.color(QPalette::ButtonText));
    DrawContents({rect, screen.column, screen.row, m_value, m_painter, m_grid, m_args.context});
}

void CGridPainter::DrawCells()
{
    const bool isSwapped = m_grid.HasOption(GridOption::SwappedAxes);
    const QPoint first = m_grid.Oriented(QPoint(m_range.left, m_range.top));
    const QPoint last = m_grid.Oriented(QPoint(m_range.right, m_range.bottom));
    for (int x = first.x(); x <= last.x(); ++x) {
        for (int y = first.y(); y <= last.y(); ++y)
            DrawCell(isSwapped ? CGridCell{y, x} : CGridCell{x, y});
    }
}

bool CGridPainter::ReadValue(CGridCell cell)
{
    if (!m_isOnPaper && m_grid.IsEditing() && cell == m_grid.GetCurrentCell()) {
        m_value = m_grid.GetEditValue();
        m_value.flags.setFlag(CellFlag::DecimalAlignment, false);
        return true;
    }
    m_grid.ResetValueLook(m_value, {});
    return m_grid.ReadCell(m_value, cell, CellPart::ForPainting);
}

void CGridPainter::DrawCell(CGridCell screen)
{
    const CGridCell cell = m_grid.ScreenToData(screen);
    m_grid.m_drawingCell = screen;
    if (!ReadValue(cell))
        return;
    const QRect rect = GetSpanRect(cell, m_value.span);
    if (rect.isEmpty())
        return;
    if (!m_value.span.isNull())
        m_mergedCells.push_back(rect);

    const auto saved = SaveState(m_painter);
    const CCellDrawContext context{rect, screen.column, screen.row, m_value, m_painter, m_grid, m_args.context};
    SelectFont();
    m_value.CallBeforePaint(context);

    const Colors colors = GetColors(cell);
    const int line = m_grid.HasOption(GridOption::NoGridLines) ? 0 : 1;
    if (colors.background.style() != Qt::NoBrush)
        m_painter.FillRect(rect.adjusted(line, line, 0, 0), colors.background);
    m_painter.setPen(colors.text);
    DrawContents(context);

    if (!m_grid.HasOption(GridOption::FramesAfterCells))
        CollectFrame(screen, cell, rect);
    m_value.CallAfterPaint(context);
}

QRect CGridPainter::GetSpanRect(CGridCell cell, const QPoint& span) const
{
    const auto reach = [](int index, int more) {
        return static_cast<int>(std::clamp<qint64>(qint64(index) + more, 0, GridIndex::Last));
    };
    const CGridInterRect range =
        CGridInterRect::Between(cell, {reach(cell.column, span.x()), reach(cell.row, span.y())}).Normalized();
    return m_grid.RedrawCells(span.isNull() ? range : range.Intersected(m_grid.GetAllCells()),
        CGridGeometry::RangeEnd::Included);
}

CGridPainter::Colors CGridPainter::GetColors(CGridCell cell) const
{
    const CFontElement& style = *m_value.fontElement;
    const bool hasColor = m_isOnPaper || style.GetTextColor() != NoColor;
    const QColor text = hasColor ? QColor::fromRgba(style.GetTextColor()) : m_palette.color(QPalette::Text);
    if (m_value.flags & CellFlag::NoBackground)
        return {{}, text};

    const CGridLook& look = m_grid.GetLook();
    const bool isCurrent = !m_isOnPaper && cell == m_grid.GetCurrentCell();
    if (isCurrent && look.mark == CGridLook::Mark::Filled)
        return {m_palette.highlight(), m_palette.color(QPalette::HighlightedText)};
    const bool looksSelected = !m_isOnPaper && !look.hidesSelection
                               && !(isCurrent && look.mark == CGridLook::Mark::FramedPlain)
                               && m_grid.IsCellSelected(cell.row, cell.column);
    if (!looksSelected) {
        const CFrameElement& frame = m_value.frame.GetBrush() ? m_value.frame : GetOwnOrStyleFrame(m_value);
        return {frame.GetBrush() ? frame.fill.MakeQBrush() : style.GetQBrush(), text};
    }

    QBrush brush = style.GetQBrush();
    if (!style.GetBrushElement())
        brush = QColor::fromRgba(look.selectionColor);
    else if (!look.framesSelection)
        InvertBrushColor(brush);
    return {brush, QColor::fromRgba(look.selectionTextColor)};
}

void CGridPainter::SelectFont()
{
    CFontPtr font = m_value.fontElement->GetFont(&m_painter);
    if (!font)
        font = m_grid.GetFontElement()->GetFont(&m_painter);
    if (font)
        m_painter.SetCurrentFont(*font);
}

void CGridPainter::DrawContents(const CCellDrawContext& context)
{
    if (m_value.GetKind() == CellKind::Callback)
        m_value.CallDrawCallback(context);
    else if (m_value.IsCheckBox())
        DrawCheckBox({context.column, context.row});
    else
        CCellTextPainter(m_painter, m_value, context.rect, m_grid.GetCellMargins()).Draw();
}

void CGridPainter::DrawCheckBox(CGridCell screen)
{
    const QRect box = m_grid.GetCheckBoxRect(m_grid.GetCellInnerRect(screen));
    const bool hasState = !m_value.text.isEmpty();
    const bool isChecked = hasState && m_value.IsChecked();
    if (m_painter.GetOwner()) {
        FrameControlFlags state = FrameControlFlag::CheckBox;
        m_painter.DrawButtonControl(box, FrameControl::Button,
            state.setFlag(FrameControlFlag::Inactive, !hasState).setFlag(FrameControlFlag::Checked, isChecked));
        return;
    }

    // Paper has no widget style.
    const double unit = box.width() / 8.0;
    const QRectF square = QRectF(box).adjusted(unit, unit, -unit, -unit);
    const auto at = [&](double x, double y) { return square.topLeft() + QPointF(x, y) * unit; };
    m_painter.setPen(QPen(m_painter.pen().color(), unit / 2));
    m_painter.setBrush(Qt::NoBrush);
    m_painter.drawRect(square);
    if (isChecked)
        m_painter.drawPolyline(QPolygonF({at(1, 3), at(2.5, 4.7), at(5, 1.2)}));
}

void CGridPainter::CollectFrame(CGridCell screen, CGridCell cell, const QRect& rect)
{
    CFrameElement frame = GetOwnOrStyleFrame(m_value);
    SpreadLines(frame);
    TakeNeighbourLines(frame, screen, cell);
    if (!m_isOnPaper && m_grid.GetLook().framesSelection && m_grid.IsCellSelected(cell.row, cell.column))
        frame.SetUniformLine(Qt::SolidLine, 2, m_grid.GetLook().selectionColor, MeasureUnit::Pixels);
    if (frame.HasBorder() || !frame.shadowOffset.isNull())
        m_frames.push_back({std::move(frame), rect});
}

void CGridPainter::TakeNeighbourLines(CFrameElement& frame, CGridCell screen, CGridCell cell)
{
    using Frame = CFrameElement;
    const struct
    {
        bool isAtEdge;
        CGridCell neighbour;
        Frame::Side own;
        Frame::Side theirs;
    } edges[] = {
        {screen.column == m_range.left, {cell.column - 1, cell.row}, Frame::Left, Frame::Right},
        {screen.column == m_range.right, {cell.column + 1, cell.row}, Frame::Right, Frame::Left},
        {screen.row == m_range.top, {cell.column, cell.row - 1}, Frame::Top, Frame::Bottom},
        {screen.row == m_range.bottom, {cell.column, cell.row + 1}, Frame::Bottom, Frame::Top},
    };
    for (const auto& edge : edges) {
        // Only paper needs the neighbours' lines; on the screen the neighbours paint their own.
        if (!m_isOnPaper || !edge.isAtEdge || frame.lines[edge.own] || !m_grid.HasCell(edge.neighbour))
            continue;
        CCellValue neighbour;
        if (!m_grid.ReadCell(neighbour, edge.neighbour, CellPart::Look | CellPart::Frame))
            continue;
        if (const CFrameLine& line = GetLine(GetOwnOrStyleFrame(neighbour), edge.theirs))
            frame.SetLine(edge.own, line);
    }
}

void CGridPainter::CollectAllFrames()
{
    const QRect painted = m_grid.GetCellRect(m_range);
    const CGridInterRect all = m_grid.GetAllCells();
    for (int column = all.right; column >= 0; --column) {
        for (int row = all.bottom; row >= 0; --row) {
            m_value.Clear();
            if (!m_grid.ReadCell(m_value, {column, row}, CellPart::Frame | CellPart::OnlyNamed | CellPart::KeepKind)
                || !m_value.frame.HasBorder())
                continue;
            const QRect rect = GetSpanRect({column, row}, m_value.span);
            if (!rect.intersects(painted))
                continue;
            // A merged cell that continues on the next page stays open on that side.
            const CGridInterRect covered =
                CGridInterRect::Between({column, row}, {column + m_value.span.x(), row + m_value.span.y()})
                    .Normalized();
            SpreadLines(m_value.frame);
            if (m_isOnPaper && !m_grid.GetColumnAxis().IsShown(covered.right))
                m_value.frame.ClearLine(CFrameElement::Right);
            if (m_isOnPaper && !m_grid.GetRowAxis().IsShown(covered.bottom))
                m_value.frame.ClearLine(CFrameElement::Bottom);
            m_frames.push_back({m_value.frame, rect});
        }
    }
}

void CGridPainter::DrawFrames()
{
    CPrintContext context = m_args.context ? *m_args.context : CPrintContext();
    context.painter = &m_painter;
    for (PlacedFrame& placed : m_frames) {
        // The fill was painted as the cell's background already, and would now cover the text.
        placed.frame.flags.setFlag(CFrameElement::HasFill, false);
        placed.frame.gradient = {};
        placed.frame.DrawInContext(context, placed.rect);
    }
}

void CGridPainter::DrawLines()
{
    if (m_range.IsEmpty())
        return;
    const QRgb color = !m_isOnPaper                                     ? ScreenLineColor
                       : m_grid.HasPrintFlag(GridPrintFlag::BlackLines) ? NoColor
                                                                        : PaperLineColor;
    const auto corner = [this](int column, int row) {
        return m_grid.GetCellPosition(m_grid.ScreenToData({column, row}));
    };
    QVector<QLine> lines;
    for (int row = m_range.top; row <= m_range.bottom + 1; ++row)
        AppendOutside({corner(m_range.left, row), corner(m_range.right + 1, row)}, m_mergedCells, lines);
    for (int column = m_range.left; column <= m_range.right + 1; ++column)
        AppendOutside({corner(column, m_range.top), corner(column, m_range.bottom + 1)}, m_mergedCells, lines);
    m_painter.setPen(QPen(QColor::fromRgba(color), 0));
    m_painter.drawLines(lines);
}

bool CGridPainter::WantsMark() const
{
    if (m_isOnPaper || m_grid.IsEditorVisible())
        return false;
    if (m_grid.IsDragging())
        return true;
    const bool isFramed =
        m_grid.GetLook().mark != CGridLook::Mark::Filled || m_grid.GetEditValue().flags & CellFlag::NoBackground;
    return isFramed && (m_grid.IsMarkVisible() || m_grid.IsMarkSuspendedVisible());
}

void CGridPainter::DrawMark(const CGridBasic& grid, QmPainter& painter, const QRect& rect, GridMarkFlags flags)
{
    const QPalette palette = grid.GetDrawPalette();
    const bool lacksFocus = grid.IsMarkSuspendedVisible();
    const bool isThin = flags & GridMarkFlag::Thin || (lacksFocus && grid.HasOption(GridOption::ThinMarkWithoutFocus));
    const bool isDashed =
        flags & GridMarkFlag::Dashed || (lacksFocus && !isThin && grid.HasOption(GridOption::DashedMarkWithoutFocus));
    const int width = isThin && !isDashed ? 2 : 3;
    const QRect frame = flags & GridMarkFlag::Outside ? rect.adjusted(-width, -width, width, width) : rect;

    const auto saved = SaveState(painter);
    painter.setBrush(Qt::NoBrush);
    if (isDashed) {
        const QRgb text = palette.color(QPalette::WindowText).rgb();
        for (const QPen& pen : {QPen(QColor(~text), 1), QPen(QColor(text), 1, Qt::DashLine)}) {
            painter.setPen(pen);
            painter.drawRect(frame);
        }
        return;
    }
    const QRgb color =
        lacksFocus ? palette.color(QPalette::Highlight).rgb() ^ palette.color(QPalette::Window).rgb() : NoColor;
    painter.setPen(QPen(QColor(color), width, Qt::SolidLine, Qt::SquareCap, Qt::MiterJoin));
    painter.drawRect(frame);
}
