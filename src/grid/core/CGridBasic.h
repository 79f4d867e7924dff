#pragma once

#include "grid/core/CGridEditing.h"
#include "grid/search/CGridSearchData.h"
#include "paint/measures/CPrintContext.h"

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

// A table of cells like a spreadsheet's, on the screen or on paper. A derived class tells how many cells there are and
// what they hold. This layer paints, takes input and uses the clipboard. The rest of the interface is in the layers
// below: CGridGeometry has sizes and positions, CGridView scrolling, CGridCursor the current cell and the selection,
// and CGridEditing the editor.
//
// A grid is made and destroyed on the GUI thread. With GridState::Printing, any thread may use its geometry, read its
// cells and paint it, but only one thread at a time.
class CGridBasic : public CGridEditing
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CGridBasic, QmView)

    enum class DragStep { Begin = 0, Move = 3, Drop = 4, Cancel = 5 };
    // With Commit, pasted cells go through CommitCellValue. With Offer, they are only handed to PasteCellValue.
    enum class PasteMode { Commit, Offer };
    enum class SelectionStyle { Plain = 0, Selected = 1, Greyed = 2 };

    ~CGridBasic() override;

    // Is called automatically when the grid is first shown.
    void OnInitialUpdate() override;
    bool IsInInitialUpdate() const { return m_isInInitialUpdate; }

    // Paints the headers, cells, lines and mark that meet the arguments' rectangle or else the painter's clip. Paper
    // gets no headers, mark or selection, and without a clip it gets the whole shown range.
    virtual void DrawOnPainter(const CGridDrawArgs& args);
    virtual void PaintWithContext(const CGridDrawArgs& args) { DrawOnPainter(args); }
    // Returns the screen indexes of the cell that is being painted, or (0, 0) outside painting.
    CGridCell GetDrawingCell() const { return m_drawingCell; }
    const CGridLook& GetLook() const { return m_look; }
    void SetLook(const CGridLook& look);
    // The palette's active colours are used while the grid has the focus or its drop-down is open.
    QPalette GetDrawPalette() const;
    // Returns the system's colours for a cell that paints itself, and sets the painter's background to match.
    static CGridColours GetSelectionColours(SelectionStyle style, QmPainter& painter);
    // Draws a frame like that of the current cell around any cells, widened by the extra pixels.
    void DrawMark(QmPainter& painter, const CGridInterRect& cells, GridMarkFlags flags,
        const QMargins& extra = {}) const;
    // Fills the part of the widget that lies right of the last column and below the last row.
    void FillBeyondCells(QmPainter& painter, const QBrush& brush) const;
    void SetDropDownWidget(QWidget* dropDown) { m_dropDown = dropDown; }

    // Copies the first rectangle of the selection into the data, as text and as cells.
    virtual bool CopySelection(QMimeData& data, GridLabels labels);
    // Shows the user a message when the copy fails.
    bool CopyToClipboard(GridLabels labels);
    virtual bool CanCopy() const { return !GetSelection().empty(); }
    virtual bool CanPaste() const;
    // Pastes a grid's cells if the data hold them, else an HTML table, else text. Null data stand for the clipboard.
    virtual void PasteData(const QMimeData* data = nullptr, PasteMode mode = PasteMode::Commit);

    // Keeps the column order, the widths and the default height in the settings class `name`, so that the next run
    // finds them. The store must outlive the grid.
    void BindLayoutStore(CAppSettings& store, const QString& name);
    void SaveLayoutIfChanged();
    virtual void ReadLayoutState(const CAppSettingsClass& settings);
    virtual void WriteLayoutState(CAppSettingsClass& settings) const;

    void SetLabelClickSelection(bool rows, bool columns);
    // Carries out one step of a drag over a screen cell, if OnDragCells agrees. The data may be null.
    bool DragCells(DragStep step, CGridCell screen, const QMimeData* data = nullptr,
        Qt::DropAction action = Qt::MoveAction);

public Q_SLOTS:
    void endEdit() { EndOpenEdit(); }
    void cut();
    void copy() { CopyToClipboard({}); }
    void copyWithHeaders() { CopyToClipboard(GridLabel::Columns | GridLabel::Rows); }
    virtual void paste();
    // This slot is only there for menus; the grid keeps nothing to undo.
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
    // These open a dialog that holds the last search, and return at once.
    void Find();
    void Replace();
    // Repeats the last search forwards, without a dialog.
    bool SearchNext();
    void ViewRedraw() { Recalculate(); }

protected:
    explicit CGridBasic(const QmWidgetBase* parent = nullptr, Hosting hosting = Hosting::InFrame);

    virtual void PrepareAndDraw(QmPainter& painter, const QRect& rect);
    virtual void OnAfterCellsDrawn(const CGridDrawArgs&) {}
    virtual void DrawCurrentCell(QmPainter& painter);
    virtual void DrawHeaderSection(QmPainter& painter, CGridCell screen, bool pushed = false);

    // These two let a derived class show the progress of a copy.
    virtual void OnBeforeCopy(qint64 /*cellCount*/) {}
    virtual void OnCopyCell() {}
    // Receives a pasted cell under PasteMode::Offer, by source indexes. Returning false ends the paste.
    virtual bool PasteCellValue(const CCellValue& /*value*/, int /*row*/, int /*column*/) { return true; }

    // These return true when the event is fully handled.
    virtual bool OnMouseDown(const QMouseEvent& event);
    virtual bool OnDoubleClick(const QMouseEvent& event);
    // Called with the screen index of a row or column whose header was clicked.
    virtual void OnHeaderClicked(bool /*isRowLabel*/, int /*index*/) {}
    virtual bool IsCtrlMultiSelect(Qt::KeyboardModifiers modifiers) const;

    // Returns true to accept this step of a drag. The cell has source indexes.
    virtual bool OnDragCells(DragStep, CGridCell /*source*/, const QMimeData*, Qt::DropAction) { return false; }
    // These refuse every drag unless the option AcceptDrops is set.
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
