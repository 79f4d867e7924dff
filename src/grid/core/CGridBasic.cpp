#include "grid/core/CGridBasic.h"

#include "base/xml/CAppSettings.h"
#include "grid/axes/GridLayoutText.h"
#include "grid/clipboard/CGridCopy.h"
#include "grid/clipboard/CGridPaste.h"
#include "grid/clipboard/ClipboardBuffers.h"
#include "grid/input/CGridMouse.h"
#include "grid/painting/CGridPainter.h"
#include "grid/search/CDialogSearch.h"
#include "paint/painter/SystemColors.h"
#include "widgets/dialogs/CDialogNumber.h"
#include "widgets/handles/CWaitCursorScope.h"

#include <QApplication>
#include <QClipboard>
#include <QPaintEvent>
#include <QScopedValueRollback>
#include <QStyleOptionHeader>

namespace {

// Asks the user for an axis's default size and returns it in eighths of a character. The dialog counts in units of
// `eighths` eighths. Returns nothing when the user cancels or enters a negative number.
std::optional<CUnitValue> AskDefaultSize(CGridBasic& grid, const ZentaGrid::CDistances& axis, const QString& texts,
    int eighths)
{
    const CMetricsContext context = grid.MakeMetricsContext();
    const CUnitValue pixels{axis.MeasureItem(context, GridIndex::Default), MeasureUnit::Pixels};
    const CUnitValue given = axis.GetMeasure(GridIndex::Default);
    const double size = (ZentaGrid::IsDistanceSet(given) ? given : pixels)
                            .ConvertToDeviceDouble(&context, MeasureUnit::CharacterEighths, axis.GetDirection());
    CDialogNumber dialog(texts, size / eighths, &grid);
    if (dialog.RunModal() != 1 || dialog.value < 0)
        return {};
    return CUnitValue{qRound(dialog.value * eighths), MeasureUnit::CharacterEighths};
}

} // namespace

CGridBasic::CGridBasic(const QmWidgetBase* parent, Hosting hosting)
    : CGridEditing(parent, hosting), m_mouse(std::make_unique<CGridMouse>(*this))
{
}

CGridBasic::~CGridBasic()
{
    SaveLayoutIfChanged();
}

void CGridBasic::OnInitialUpdate()
{
    if (HasState(GridState::Initialized) || IsInInitialUpdate())
        return;
    SetOption(GridOption::DashedMarkWithoutFocus);
    const QScopedValueRollback updating(m_isInInitialUpdate, true);
    if (m_layoutClass && !HasState(GridState::IgnoreSavedLayout))
        ReadLayoutState(*m_layoutClass);
    ApplyStoredSizes(GridAxis::Both);
    // The widget always accepts drops, because the option AcceptDrops is looked at anew for each drag.
    setAcceptDrops(true);
    ForgetPreviousCell();
    SetCurrentCell(GetSelectableCells().top, GetSelectableCells().left, GridMove::KeepMark);
    SetState(GridState::Initialized);
}

void CGridBasic::paintEvent(QPaintEvent* event)
{
    if (IsPrinting())
        return;
    QmPainter painter(static_cast<QWidget*>(this));
    PrepareAndDraw(painter, event->rect());
}

void CGridBasic::PrepareAndDraw(QmPainter& painter, const QRect& rect)
{
    UpdateMetrics(nullptr);
    if (HasState(GridState::ScrollUpdatePending))
        UpdateScrollRanges();
    PaintWithContext(CGridDrawArgs(&painter, rect));
}

void CGridBasic::DrawOnPainter(const CGridDrawArgs& args)
{
    if (args.painter)
        CGridPainter(*this, args).Draw();
}

void CGridBasic::DrawCurrentCell(QmPainter& painter)
{
    if (!(IsDragging() ? GetSelectableCells() : GetAllCells()).Contains(GetMarkCell()))
        return;
    DrawMark(painter, GetMarkRange(), GridMarkFlags().setFlag(GridMarkFlag::Dashed, IsDragging()));
}

void CGridBasic::DrawMark(QmPainter& painter, const CGridInterRect& cells, GridMarkFlags flags,
    const QMargins& extra) const
{
    const QRect area = RedrawCells(cells, RangeEnd::Included);
    if (!area.isEmpty())
        CGridPainter::DrawMark(*this, painter, area + extra, flags);
}

void CGridBasic::FillBeyondCells(QmPainter& painter, const QBrush& brush) const
{
    for (const QRect& part : QRegion(rect()) - (GetContentRect() & rect()))
        painter.FillRect(part, brush);
}

CGridColours CGridBasic::GetSelectionColours(SelectionStyle style, QmPainter& painter)
{
    const bool isSelected = style == SelectionStyle::Selected;
    const auto unselected = style == SelectionStyle::Greyed ? SystemColor::ButtonShadow : SystemColor::WindowText;
    const CGridColours colours{GetSystemColor(isSelected ? SystemColor::HighlightText : unselected),
        GetSystemColor(isSelected ? SystemColor::Highlight : SystemColor::Window)};
    painter.setBackground(QColor::fromRgba(colours.background));
    return colours;
}

void CGridBasic::DrawHeaderSection(QmPainter& painter, CGridCell screen, bool pushed)
{
    QStyleOptionHeader option;
    option.initFrom(this);
    option.rect = GetCellRect(screen).adjusted(1, 1, 1, 1);
    option.orientation = screen.row == GridIndex::Header ? Qt::Horizontal : Qt::Vertical;
    option.state = QStyle::State_Enabled | QStyle::State_Raised;
    option.state.setFlag(QStyle::State_Horizontal, option.orientation == Qt::Horizontal);
    option.state.setFlag(QStyle::State_HasFocus, hasFocus());
    option.state.setFlag(QStyle::State_Sunken, pushed);
    painter.SaveDC();
    style()->drawControl(QStyle::CE_Header, &option, &painter, this);
    painter.RestoreDC();
}

void CGridBasic::SetLook(const CGridLook& look)
{
    m_look = look;
    if (!IsPrinting())
        update();
}

QPalette CGridBasic::GetDrawPalette() const
{
    QPalette colors = palette();
    const bool isActive =
        hasFocus() || isAncestorOf(QApplication::focusWidget()) || (m_dropDown && m_dropDown->isVisible());
    if (isEnabled())
        colors.setCurrentColorGroup(isActive ? QPalette::Active : QPalette::Inactive);
    return colors;
}

bool CGridBasic::CopySelection(QMimeData& data, GridLabels labels)
{
    return CanCopy() && CGridCopy(*this).CopyTo(data, labels);
}

bool CGridBasic::CopyToClipboard(GridLabels labels)
{
    const CWaitCursorScope wait;
    auto data = std::make_unique<CQOleDataSource>();
    if (!CopySelection(*data, labels)) {
        ShowError(GridError::ClipboardData);
        return false;
    }
    QGuiApplication::clipboard()->setMimeData(data.release());
    return true;
}

void CGridBasic::cut()
{
    // Only the first rectangle is copied, so the others keep their contents.
    if (CopyToClipboard({}) && !GetSelection().empty())
        ClearCellsAllWithin(GetSelection().front());
}

bool CGridBasic::CanPaste() const
{
    return CClipboardGrid().HasFormat(nullptr) || CClipboardHTML().HasFormat(nullptr)
           || CClipboardTextW().HasFormat(nullptr);
}

void CGridBasic::paste()
{
    const CWaitCursorScope wait;
    PasteData();
}

void CGridBasic::PasteData(const QMimeData* data, PasteMode mode)
{
    CGridPaste(*this, mode).PasteFrom(data);
}

void CGridBasic::Find()
{
    OpenSearchDialog(std::make_unique<CDialogSearch>());
}

void CGridBasic::Replace()
{
    OpenSearchDialog(std::make_unique<CDialogReplace>());
}

void CGridBasic::OpenSearchDialog(std::unique_ptr<CDialogSearch> dialog)
{
    m_searchDialog = std::move(dialog);
    m_searchDialog->Setup(m_search);
    m_searchDialog->ConnectGrid(*this);
    m_searchDialog->show();
}

bool CGridBasic::SearchNext()
{
    CGridSearchString search(*this, m_search);
    search.flags = (search.flags & (SearchFlag::CaseSensitive | SearchFlag::WholeText)) | SearchFlag::Forward;
    return Search(search);
}

void CGridBasic::BindLayoutStore(CAppSettings& store, const QString& name)
{
    m_layoutStore = &store;
    m_layoutClass = store.GetClass(name, true);
}

void CGridBasic::SaveLayoutIfChanged()
{
    if (!m_layoutStore || !HasState(GridState::LayoutChanged))
        return;
    WriteLayoutState(*m_layoutClass);
    m_layoutStore->SaveIfModified();
    SetState(GridState::LayoutChanged, false);
}

void CGridBasic::ReadLayoutState(const CAppSettingsClass& settings)
{
    const bool wasReading = HasState(GridState::ReadingLayout);
    SetState(GridState::ReadingLayout);
    ReadGridLayout(*this, settings);
    SetState(GridState::ReadingLayout, wasReading);
    SetState(GridState::LayoutChanged, false);
}

void CGridBasic::WriteLayoutState(CAppSettingsClass& settings) const
{
    WriteGridLayout(*this, settings);
}

void CGridBasic::OnFormatColumnWidth()
{
    if (const auto width = AskDefaultSize(*this, GetColumnAxis(), tr("Kolom breedte\t&Breedte\t\tOK\tAnnuleer"), 8))
        SetColumnWidth(*width, GridIndex::Default);
}

void CGridBasic::OnFormatRowHeight()
{
    if (const auto height = AskDefaultSize(*this, GetRowAxis(), tr("Rij hoogte\t&Hoogte\t\tOK\tAnnuleer"), 1))
        SetRowHeight(*height, GridIndex::Default);
}
