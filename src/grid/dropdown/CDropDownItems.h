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

// The items of a drop-down in the order in which it shows them. They are those of the property's list, either as they
// come or sorted, without duplicates and narrowed to the items that contain the typed text.
//
// Every function is called on the GUI thread. The object's own thread only builds the next narrowed list, which is
// called a pass. It works from a copy of the list's description and hands its result over through the event loop.
class CDropDownItems : public CBasicWorker
{
    Q_OBJECT
public:
    // Borrows the property, which may change between two calls.
    explicit CDropDownItems(const CCellProperty& property) : m_property(property) {}
    ~CDropDownItems() override;

    int GetCount();
    // The column GridIndex::NotSet stands for the value column.
    bool GetItemAt(int index, int column, CCellValue& value);
    // Finds an item that begins with the text, ignoring case. An item that equals the text is preferred.
    std::optional<CGridCell> FindCompletion(const QString& typed);

    // Starts narrowing the list to the text and gives up a pass for an older text. Narrowed is emitted later.
    void StartFilter(const QString& text);
    // Shows all items again. No pass is running when this returns.
    void ClearFilter();
    const QString& GetFilterText() const { return m_filter; }
    // Has the sorted list rebuilt. Call this when the source's items have changed but their number hasn't.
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
    // The description of the list that m_sorted was built from.
    std::optional<CCellList> m_signature;
    QString m_filter;
    // The GUI thread writes this only while the worker is idle.
    Pass m_pass;
};
