#pragma once

#include "grid/core/CGridCursor.h"

class CGridEditor;
class CGridSearchData;

enum class GridError {
    None = 0,
    ReadOnly = 1,
    OutOfRange = 2,
    NotANumber = 3,
    NotADate = 4,
    EditStillOpen = 5,
    ClipboardData = 6,
    NothingFound = 7,
    ClipboardBusy = 8,
    ClipboardNotEmptied = 9,
    NotAColour = 12,
};

// The layer of a grid that changes cells and talks to the user: an editor lies over the
// current cell, and its text is checked and stored when the edit ends. GUI thread.
class CGridEditing : public CGridCursor
{
    Q_OBJECT
public:
    enum class Editor { Open, StayClosed };
    enum class EndEdit { Ended = 0, Failed = 1, NotAsked = 2 };

    bool IsEditing() const { return m_isEditing; }
    // Does nothing while this grid is editing or any grid is starting an edit. The event may be null.
    void StartEdit(const QEvent* cause = nullptr, Editor editor = Editor::Open);
    // Shows the editor for an edit that began with Editor::StayClosed.
    void OpenEditor();
    // These check and store a value. When that fails they return false, and the editor stays open with its text.
    [[nodiscard]] bool CommitCurrentCell();
    [[nodiscard]] virtual bool CommitCellValue(CCellValue& value, CGridCell source);
    [[nodiscard]] bool CommitAndMove();
    // Ends the edit without storing anything. The edit value keeps what was typed.
    void CloseEditor();
    // Stores a text in a cell as if it were typed there. The cell becomes current, but the grid doesn't scroll.
    bool EnterText(CGridCell cell, const QString& text);
    // These commit an open edit, but only with the option EndEditOnRequest. RequireEditEnded reports a failure to the
    // user.
    virtual EndEdit TryEndEdit();
    bool RequireEditEnded();

    // The grid owns the editor, which is null until it is first opened.
    CGridEditor* GetEditor() const { return m_editor; }
    bool IsEditorVisible() const;
    // Sets how many columns and rows the editor covers. A number below 1 stretches it to the edge of the widget.
    void SetEditorSpan(const QSize& span) { m_editorSpan = span; }
    void TakeEditorText(CCellValue& value) const;
    void SetEditSelection(int start, int end);
    virtual bool AcceptChar(QChar character) const;
    virtual void OnEditorFocusLost();

    // These clear the selected cells, except for read-only values and protected info texts.
    void ClearCellsAll() { ClearCellsAllWithin(GetAllCells()); }
    void ClearCellsValue();
    void ClearCellsInfo();

    // Searches from the current cell on, column by column, and wraps around at the end. The cell that is found becomes
    // current. Only a replacement also tests the cell where it began, and does so last.
    virtual bool Search(CGridSearchData& search);

    // The same error isn't shown twice in a row, unless the grid scrolled in between.
    virtual void ShowError(GridError error);
    virtual void ShowReadOnlyMessage();
    // The type and the result are the button and icon values of UserHooks.
    virtual int ShowMessageBox(const QString& text, int type);
    void SetMessageCaption(const QString& caption) { m_caption = caption; }

protected:
    using CGridCursor::CGridCursor;

    virtual void OnBeforeEdit(const QEvent* /*cause*/, Editor) {}
    virtual void OnAfterEditStart(const QEvent* /*cause*/, Editor) {}
    // BeginEdit fills the editor; PositionEditor places it, shows it and gives it the focus.
    virtual void BeginEdit();
    virtual void PositionEditor();
    // Parses the text into the value. When the text is wrong, it tells the user and returns false.
    virtual bool ValidateInput(CCellValue& value);
    virtual void OnFocusGained();
    virtual void OnFocusLost();

    // Does what ClearCellsAll does, but only to the selected cells that lie in the range.
    void ClearCellsAllWithin(const CGridInterRect& range);

    bool EndOpenEdit() override { return !m_isEditing || CommitCurrentCell(); }
    void OnScrolled(bool clampCurrent) override;
    void OnGeometryChanged() override;

private:
    void PlaceEditor();
    void ChangeSelectedCells(CGridInterRect range, CellParts parts, const std::function<bool(CCellValue&)>& change);

    bool m_isEditing = false;
    bool m_isCommitting = false;
    bool m_isClosing = false;
    CGridEditor* m_editor = nullptr;
    QSize m_editorSpan{1, 1};
    GridError m_lastError = GridError::None;
    QString m_caption;
};
