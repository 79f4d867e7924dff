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
    // Data indexes; between two columns the header's row is asked too. True ends the search.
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

// Finds a text in the cells of a grid, which it borrows, or replaces where it first occurs in them.
class CGridSearchString : public CGridSearchData
{
public:
    CGridSearchString(CGridEditing& grid, const CGridSearchSettings& settings);

    bool Test(int row, int column) override;

private:
    int Find(const QString& text) const;

    CGridEditing& m_grid;
    QCString m_searchText;
    QCString m_replaceText;
};
