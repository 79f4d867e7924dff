#pragma once

#include "grid/search/CGridSearchData.h"
#include "widgets/handles/QmDialog.h"

class QBoxLayout;
class QCheckBox;
class QLineEdit;
class QPushButton;

// Asks what to look for in a grid, and stays open while the user goes from cell to cell. It
// borrows the grid and its settings, into which it writes at every search.
class CDialogSearch : public QmDialog
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CDialogSearch, QmDialog)

    CDialogSearch(CGridEditing& grid, CGridSearchSettings& settings) : CDialogSearch(grid, settings, false) {}

    void reject() override;

Q_SIGNALS:
    // The grid searches with it.
    void emitNotify(CGridSearchData* pThis);
    void emitClosed();

public Q_SLOTS:
    void OnFindNext() { Apply(SearchFlag::Forward); }
    void OnFindPrevious() { Apply({}); }
    void OnReplaceNext() { Apply(SearchFlag::Replace | SearchFlag::Forward); }
    void OnReplacePrevious() { Apply(SearchFlag::Replace); }
    void OnReplaceAll() { Apply(SearchFlag::Replace | SearchFlag::Forward | SearchFlag::ReplaceAll); }

protected:
    CDialogSearch(CGridEditing& grid, CGridSearchSettings& settings, bool replaces);

private:
    QBoxLayout* MakeFields(bool replaces);
    QBoxLayout* MakeReplaceButtons(bool replaces);
    QBoxLayout* MakeFindButtons();
    QPushButton* AddButton(QBoxLayout& layout, const char* name, const QString& text, void (CDialogSearch::*action)());
    void Apply(SearchFlags action);

    CGridEditing& m_grid;
    CGridSearchSettings& m_settings;
    QLineEdit* m_searchFor = nullptr;
    QLineEdit* m_replaceWith = nullptr;
    QCheckBox* m_wholeText = nullptr;
    QCheckBox* m_caseSensitive = nullptr;
};

// The same with the text to put in its place.
class CDialogReplace : public CDialogSearch
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CDialogReplace, CDialogSearch)

    CDialogReplace(CGridEditing& grid, CGridSearchSettings& settings) : CDialogSearch(grid, settings, true) {}
};
