#pragma once

#include "grid/search/CGridSearchData.h"
#include "widgets/handles/QmDialog.h"

class QBoxLayout;
class QCheckBox;
class QLineEdit;
class QPushButton;

// Asks what to look for in a grid, and stays open while the user goes from cell to cell.
class CDialogSearch : public QmDialog, public CDialogSearchBase
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CDialogSearch, QmDialog)

    CDialogSearch() : CDialogSearch(false) {}

    // The buttons search this grid, which is borrowed, until it is disconnected or the dialog is closed.
    void ConnectGrid(CGridEditing& grid);
    void DisconnectGrid();

    void Apply() override;
    QCString GetSearchText() const override;
    // The text is left selected, so that typing replaces it.
    void SetSearchText(const QString& text) override;
    bool GetWholeText() const override;
    void SetWholeText(bool on) override;
    bool GetCaseSensitive() const override;
    void SetCaseSensitive(bool on) override;

    void reject() override;

Q_SIGNALS:
    // Emitted when a button starts a search; the connected grid then runs it.
    void emitNotify(CGridSearchData* pThis);
    void emitClosed(CGridSearchData* pThis);

public Q_SLOTS:
    void OnFindNext() { Run(SearchFlag::Forward); }
    void OnFindPrevious() { Run({}); }
    void OnReplaceNext() { Run(SearchFlag::Replace | SearchFlag::Forward); }
    void OnReplacePrevious() { Run(SearchFlag::Replace); }
    void OnReplaceAll() { Run(SearchFlag::Replace | SearchFlag::Forward | SearchFlag::ReplaceAll); }

protected:
    explicit CDialogSearch(bool replaces);

    QLineEdit& GetReplaceField() const { return *m_replaceWith; }

private:
    QBoxLayout* MakeFields(bool replaces);
    QBoxLayout* MakeReplaceButtons(bool replaces);
    QBoxLayout* MakeFindButtons();
    QPushButton* AddButton(QBoxLayout& layout, const char* name, const QString& text, void (CDialogSearch::*action)());
    void Run(SearchFlags action);

    QMetaObject::Connection m_gridConnection;
    QLineEdit* m_searchFor = nullptr;
    QLineEdit* m_replaceWith = nullptr;
    QCheckBox* m_wholeText = nullptr;
    QCheckBox* m_caseSensitive = nullptr;
};

// The search dialog with a field and buttons for replacing.
class CDialogReplace : public CDialogSearch
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CDialogReplace, CDialogSearch)

    CDialogReplace() : CDialogSearch(true) {}

    QCString GetReplaceText() const override;
    void SetReplaceText(const QString& text) override;
};
