#pragma once

#include "base/core/CBasicWorker.h"
#include "grid/buttons/CCellProperty.h"

#include <vector>

// An item of a sorted list: enough to order it, and the row of the source that has the rest.
struct CCellDropDownSort
{
    QString text;
    CellKind kind;
    qint64 value;
    int row;
};
using CCellDropDownSortList = std::vector<CCellDropDownSort>;

// The items of a drop-down in the order in which it shows them: those of a property's list as
// they come, or sorted, each once, and narrowed to those that hold a text.
//
// All of it is used on the GUI thread. Its own thread only builds the next narrowed list, from a
// copy of the list's description, and hands that over through the event loop.
class CDropDownItems : public CBasicWorker
{
    Q_OBJECT
public:
    // Borrows the property, which may change between two calls.
    explicit CDropDownItems(const CCellProperty& property) : m_property(property) {}
    ~CDropDownItems() override;

    int GetCount();
    // GridIndex::NotSet takes the value column.
    bool GetItemAt(int index, int column, CCellValue& value);
    // The item that begins with the text, whatever the case; one that is the text goes first.
    std::optional<CGridCell> FindCompletion(const QString& typed);

    // Returns at once; a pass for an older text is given up.
    void StartFilter(const QString& text);
    // All items again. No pass runs afterwards.
    void ClearFilter();
    const QString& GetFilterText() const { return m_filter; }
    // The source has other items now, though as many.
    void ClearSignature();

Q_SIGNALS:
    void Narrowed();

protected:
    int DoWork() override;

private:
    struct Pass
    {
        CCellList list;
        QString filter;
        unsigned number = 0;
    };

    bool UsesSortedList() const;
    const CCellDropDownSortList& GetSortedList();
    QString GetTextAt(int index);
    std::optional<CGridCell> Bisect(const QString& typed);
    std::optional<CGridCell> Scan(const QString& typed);
    void StopPass();

    const CCellProperty& m_property;
    CCellDropDownSortList m_sorted;
    // What that was built from.
    std::optional<CCellList> m_signature;
    QString m_filter;
    // Written only while the thread rests.
    Pass m_pass;
};
