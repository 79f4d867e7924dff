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
    // Nothing while this grid edits or any grid starts to. The event may be null.
    void StartEdit(const QEvent* cause = nullptr, Editor editor = Editor::Open);
    // For an edit that began without it.
    void OpenEditor();
    // When they fail, the editor stays open with its text.
    bool CommitCurrentCell();
    virtual bool CommitCellValue(CCellValue& value, CGridCell source);
    bool CommitAndMove();
    // Stores nothing; the edit value keeps what was typed.
    void CloseEditor();
    // Puts a text into a cell as if it were typed there, which makes that cell current where it is.
    bool EnterText(CGridCell cell, const QString& text);
    // Only with the option EndEditOnRequest. RequireEditEnded tells the user of a failure.
    virtual EndEdit TryEndEdit();
    bool RequireEditEnded();

    // Null before the first edit; the grid owns it.
    CGridEditor* GetEditor() const { return m_editor; }
    bool IsEditorVisible() const;
    // In columns and rows; less than 1 reaches the edge of the widget.
    void SetEditorSpan(const QSize& span) { m_editorSpan = span; }
    void TakeEditorText(CCellValue& value) const;
    void SetEditSelection(int start, int end);
    virtual bool AcceptChar(QChar character) const;
    virtual void OnEditorFocusLost();

    // Of the selected cells, but for what is read-only or protected.
    void ClearCellsAll() { ClearCellsAllWithin(GetAllCells()); }
    void ClearCellsValue();
    void ClearCellsInfo();

    // From the current cell on, column by column and round the end; what is found becomes current.
    // Only a replacement also takes the cell where it began, as the last.
    virtual bool Search(CGridSearchData& search);

    // The same error isn't shown twice in a row, unless the grid scrolled in between.
    virtual void ShowError(GridError error);
    virtual void ShowReadOnlyMessage();
    // Buttons, icon and answer are those of UserHooks.
    virtual int ShowMessageBox(const QString& text, int type);
    void SetMessageCaption(const QString& caption) { m_caption = caption; }

protected:
    using CGridCursor::CGridCursor;

    virtual void OnBeforeEdit(const QEvent* /*cause*/, Editor) {}
    virtual void OnAfterEditStart(const QEvent* /*cause*/, Editor) {}
    // Fills the editor; places, shows and focuses it.
    virtual void BeginEdit();
    virtual void PositionEditor();
    // Reads the text into the value, and tells the user what is wrong with it.
    virtual bool ValidateInput(CCellValue& value);
    virtual void OnFocusGained();
    virtual void OnFocusLost();

    // Like ClearCellsAll, for those selected cells that lie in the range.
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
