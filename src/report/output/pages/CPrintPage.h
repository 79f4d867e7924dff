#pragma once

#include "report/output/pages/CPrintPageItem.h"

#include <QRect>

#include <vector>

// A page as it was laid out, with its items in the order of painting. Grid cells keep their content in pages too. The
// formatter's thread fills a page, and it is painted only while that thread is idle. An item keeps its address until it
// is removed.
class CPrintPage
{
public:
    using Items = std::vector<std::unique_ptr<CPrintPageItem>>;
    // The end of the page at some moment, to which a layout can go back.
    struct Position
    {
        int count = 0;
    };

    explicit CPrintPage(int number = -1) : m_number(number) {}
    ~CPrintPage() { ReleaseItems(); }
    Q_DISABLE_COPY(CPrintPage)

    int GetNumber() const { return m_number; }
    void SetNumber(int number) { m_number = number; }
    // The page rectangle is the printable area, in device pixels.
    const QRect& GetPageRect() const { return m_pageRect; }
    void SetPageRect(const QRect& rect) { m_pageRect = rect; }
    // Converts a point that is given in fractions of the page rectangle into device pixels.
    QPoint ToDevicePoint(const QPointF& relative) const;

    const Items& GetItems() const { return m_items; }
    int GetItemCount() const { return static_cast<int>(m_items.size()); }
    // Returns the first item if it belongs to a page set-up, and null otherwise.
    CPrintPageItem* GetPageSetupItem() const;

    CPrintPageItem* AddItem(CPrintObject* object, std::unique_ptr<CPrintRenderData> renderData);
    void RemoveItem(const CPrintPageItem* item);
    // Has the last item painted before all others that were added since the position.
    void MoveLastItemTo(Position position);
    Position GetPosition() const { return {GetItemCount()}; }
    void TruncateTo(Position position);
    // Removes all items, or all but the first when `all` is false.
    void Clear(bool all) { TruncateTo({all ? 0 : 1}); }
    void ReleaseItems() { Clear(true); }

    // Makes the objects of all items unformatted again, each in the repetition of its item.
    void NotifyItemsRemoved() const;

    void Paint(CPrintOutput& context) const;

private:
    Items m_items;
    int m_number;
    QRect m_pageRect;
};
