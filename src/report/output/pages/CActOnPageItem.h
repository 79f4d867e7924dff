#pragma once

#include "base/strings/QCString.h"

#include <QPoint>

class CPrintPageItem;

// Visits page items, also those that lie in the cells of a grid.
class CActOnPageItem
{
public:
    explicit CActOnPageItem(int page = 0) : pageIndex(page) {}
    virtual ~CActOnPageItem() = default;

    virtual void Visit(const CPrintPageItem&) {}

    // The point on the page to which the visited items' coordinates are relative. Code that leads the visitor into
    // nested items adds to it for that time.
    QPoint offset;
    // The index of the page, counted from 0.
    int pageIndex;
};

// Collects the tooltip texts of all items under a point, one below the other.
class CCalculateTooltip : public CActOnPageItem
{
public:
    CCalculateTooltip(int page, const QPoint& point) : CActOnPageItem(page), m_point(point) {}

    void Visit(const CPrintPageItem& item) override;
    const QCString& GetText() const { return m_text; }

private:
    const QPoint m_point;
    QCString m_text;
};
