#pragma once

#include "base/strings/QCString.h"

class CGridEditing;

enum class SearchFlag { CaseSensitive = 0x1, WholeText = 0x2, Replace = 0x4, Forward = 0x8, ReplaceAll = 0x10 };
Q_DECLARE_FLAGS(SearchFlags, SearchFlag)
Q_DECLARE_OPERATORS_FOR_FLAGS(SearchFlags)

// What a search through a grid looks for.
class CGridSearchData
{
public:
    virtual ~CGridSearchData() = default;

    virtual void Begin() {}
    // Tests one cell, by data indexes; returning true ends the search. Between two columns it is also called for the
    // header row.
    virtual bool Test(int row, int column) = 0;

    SearchFlags flags;
};

// What the user last looked for.
struct CGridSearchSettings
{
    QCString searchText;
    QCString replaceText;
    SearchFlags flags;
};

// Finds a text in the cells of a grid, or replaces its first occurrence in a cell. It borrows the grid.
class CGridSearchString : public CGridSearchData
{
public:
    CGridSearchString(CGridEditing& grid, const CGridSearchSettings& settings);

    bool Test(int row, int column) override;

protected:
    CGridSearchString() = default;

    // Nothing is found without a grid.
    void SetGrid(CGridEditing* grid) { m_grid = grid; }
    void TakeSettings(const CGridSearchSettings& settings);

private:
    int Find(const QString& text) const;

    CGridEditing* m_grid = nullptr;
    QCString m_searchText;
    QCString m_replaceText;
};

// A search whose texts and options the user types into the fields of a dialog. The dialog
// overrides the getters and setters of the fields that it has.
class CDialogSearchBase : public CGridSearchString
{
public:
    // Fills the fields from the settings, which it borrows and into which Apply writes.
    void Setup(CGridSearchSettings& settings);
    // Takes what the fields hold for the next search. The flags tell its direction and whether it replaces.
    virtual void Apply();

    virtual QCString GetSearchText() const { return {}; }
    virtual void SetSearchText(const QString&) {}
    virtual QCString GetReplaceText() const { return {}; }
    virtual void SetReplaceText(const QString&) {}
    virtual bool GetWholeText() const { return false; }
    virtual void SetWholeText(bool) {}
    virtual bool GetCaseSensitive() const { return false; }
    virtual void SetCaseSensitive(bool) {}

private:
    CGridSearchSettings* m_settings = nullptr;
};
