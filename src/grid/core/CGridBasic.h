#pragma once

#include "grid/core/CGridEditing.h"
#include "grid/search/CGridSearchData.h"
#include "paint/painter/CPrintContext.h"

#include <memory>

class CAppSettings;
class CAppSettingsClass;
class CDialogSearch;
class CGridMouse;
class QHelpEvent;
class QMimeData;

// How a grid shows its current and its selected cells on the screen.
struct CGridLook
{
    enum class Mark { Filled = 1, Framed = 2, FramedPlain = 3 };

    Mark mark = Mark::Filled;
    bool hidesSelection = false;
    // Selected cells keep their own brush and get a frame.
    bool framesSelection = false;
    QRgb selectionColor = 0xffff901e;
    QRgb selectionTextColor = 0xffffffff;
};

enum class GridMarkFlag { Dashed = 0x1, Thin = 0x2, Outside = 0x8 };
Q_DECLARE_FLAGS(GridMarkFlags, GridMarkFlag)
Q_DECLARE_OPERATORS_FOR_FLAGS(GridMarkFlags)

struct CGridColours
{
    QRgb text;
    QRgb background;
};

enum class GridLabel { Columns = 1, Rows = 2 };
Q_DECLARE_FLAGS(GridLabels, GridLabel)
Q_DECLARE_OPERATORS_FOR_FLAGS(GridLabels)

// A table of cells like a spreadsheet's, on the screen or on paper. A derived class tells how
// many there are and what they hold. The layers below have the rest of its interface:
// CGridGeometry sizes and positions, CGridView scrolling, CGridCursor the current cell and the
// selection, CGridEditing the editor. This one paints, takes input and knows the clipboard.
//
// Made and destroyed on the GUI thread. With GridState::Printing, geometry, cell reading and
// painting serve any one thread at a time.
class CGridBasic : public CGridEditing
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CGridBasic, QmView)

    enum class DragStep { Begin = 0, Move = 3, Drop = 4, Cancel = 5 };
    // Pasted cells go through CommitCellValue, or are only offered to PasteCellValue.
    enum class PasteMode { Commit, Offer };
    enum class SelectionStyle { Plain = 0, Selected = 1, Greyed = 2 };

    ~CGridBasic() override;

    // Runs by itself when the grid is first shown.
    void OnInitialUpdate() override;
    bool IsInInitialUpdate() const { return m_isInInitialUpdate; }

    // Headers, cells, lines and the mark, as far as they meet the rectangle or the painter's
    // clip. Paper gets no headers, mark or selection, and without a clip all of the shown range.
    virtual void DrawOnPainter(const CGridDrawArgs& args);
    virtual void PaintWithContext(const CGridDrawArgs& args) { DrawOnPainter(args); }
    // Screen indexes of the cell that is being read and painted; (0, 0) outside painting.
    CGridCell GetDrawingCell() const { return m_drawingCell; }
    const CGridLook& GetLook() const { return m_look; }
    void SetLook(const CGridLook& look);
    // Active while the grid has the focus or its drop-down is open.
    QPalette GetDrawPalette() const;
    // The system's colours for a cell that paints itself. The background also becomes the painter's.
    static CGridColours GetSelectionColours(SelectionStyle style, QmPainter& painter);
    // Draws a frame like that of the current cell around any cells, widened by the extra pixels.
    void DrawMark(QmPainter& painter, const CGridInterRect& cells, GridMarkFlags flags,
                  const QMargins& extra = {}) const;
    // Fills the part of the widget that lies right of the last column and below the last row.
    void FillBeyondCells(QmPainter& painter, const QBrush& brush) const;
    void SetDropDownWidget(QWidget* dropDown) { m_dropDown = dropDown; }

    // The first rectangle of the selection, as text and as cells.
    virtual bool CopySelection(QMimeData& data, GridLabels labels);
    // Tells the user when it fails.
    bool CopyToClipboard(GridLabels labels);
    virtual bool CanCopy() const { return !GetSelection().empty(); }
    virtual bool CanPaste() const;
    // Cells of a grid, else an HTML table, else text; null takes the clipboard.
    virtual void PasteData(const QMimeData* data = nullptr, PasteMode mode = PasteMode::Commit);

    // The column order, the widths and the default height outlive the program in a class of
    // the store, which must outlive the grid.
    void BindLayoutStore(CAppSettings& store, const QString& name);
    void SaveLayoutIfChanged();
    virtual void ReadLayoutState(const CAppSettingsClass& settings);
    virtual void WriteLayoutState(CAppSettingsClass& settings) const;

    void SetLabelClickSelection(bool rows, bool columns);
    // One step of a drag over a screen cell; OnDragCells decides. The data may be null.
    bool DragCells(DragStep step, CGridCell screen, const QMimeData* data = nullptr, Qt::DropAction action = Qt::MoveAction);

public Q_SLOTS:
    void endEdit() { EndOpenEdit(); }
    void cut();
    void copy() { CopyToClipboard({}); }
    void copyWithHeaders() { CopyToClipboard(GridLabel::Columns | GridLabel::Rows); }
    virtual void paste();
    // For menus; the grid keeps nothing to undo.
    void undo() {}
    void OnFormatColumnWidth();
    void OnFormatRowHeight();
    void ClearAll() { ClearCellsAll(); }
    void ClearInfo() { ClearCellsInfo(); }
    void ClearCell() { ClearCellsValue(); }
    void SelectAll() { SelectAllCells(); }
    void SelectRemove() { ClearSelectionRects(); }
    void SelectRow() { SelectRows(); }
    void SelectColumn() { SelectColumns(); }
    // They open a dialog with what was last looked for, and return at once.
    void Find();
    void Replace();
    // The same text again, forwards, without a dialog.
    bool SearchNext();
    void ViewRedraw() { Recalculate(); }

protected:
    explicit CGridBasic(const QmWidgetBase* parent = nullptr, Hosting hosting = Hosting::InFrame);

    virtual void PrepareAndDraw(QmPainter& painter, const QRect& rect);
    virtual void OnAfterCellsDrawn(const CGridDrawArgs&) {}
    virtual void DrawCurrentCell(QmPainter& painter);
    virtual void DrawHeaderSection(QmPainter& painter, CGridCell screen, bool pushed = false);

    // For a display of progress.
    virtual void OnBeforeCopy(qint64 /*cellCount*/) {}
    virtual void OnCopyCell() {}
    // Source indexes. False ends the paste.
    virtual bool PasteCellValue(const CCellValue& /*value*/, int /*row*/, int /*column*/) { return true; }

    // They answer whether that was all there is to do.
    virtual bool OnMouseDown(const QMouseEvent& event);
    virtual bool OnDoubleClick(const QMouseEvent& event);
    // A screen index.
    virtual void OnHeaderClicked(bool /*isRowLabel*/, int /*index*/) {}
    virtual bool IsCtrlMultiSelect(Qt::KeyboardModifiers modifiers) const;

    // Whether the grid takes part in this step of a drag; the cell has source indexes.
    virtual bool OnDragCells(DragStep, CGridCell /*source*/, const QMimeData*, Qt::DropAction) { return false; }
    // They need the option AcceptDrops.
    virtual Qt::DropAction OnDragEnter(const QMimeData* data, Qt::KeyboardModifiers modifiers, const QPoint& point);
    virtual Qt::DropAction OnDragMove(const QMimeData* data, Qt::KeyboardModifiers modifiers, const QPoint& point);
    virtual Qt::DropAction OnDrop(const QMimeData* data, Qt::DropAction action, const QPoint& point);
    virtual void OnDragLeave();

    bool event(QEvent* event) override;
    void paintEvent(QPaintEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void focusInEvent(QFocusEvent* event) override;
    void focusOutEvent(QFocusEvent* event) override;
    void mousePressEvent(QMouseEvent* event) override;
    void mouseDoubleClickEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    void dragEnterEvent(QDragEnterEvent* event) override;
    void dragMoveEvent(QDragMoveEvent* event) override;
    void dragLeaveEvent(QDragLeaveEvent* event) override;
    void dropEvent(QDropEvent* event) override;

private:
    friend class CGridCopy;
    friend class CGridMouse;
    friend class CGridPainter;
    friend class CGridPaste;

    void OnTypedKey(QKeyEvent& event);
    void ShowToolTip(const QHelpEvent& event);
    void OpenSearchDialog(std::unique_ptr<CDialogSearch> dialog);

    bool m_isInInitialUpdate = false;
    CGridLook m_look;
    CGridCell m_drawingCell{0, 0};
    QPointer<QWidget> m_dropDown;
    std::unique_ptr<CGridMouse> m_mouse;
    CGridSearchSettings m_search;
    std::unique_ptr<CDialogSearch> m_searchDialog;
    CAppSettings* m_layoutStore = nullptr;
    CAppSettingsClass* m_layoutClass = nullptr;
};
