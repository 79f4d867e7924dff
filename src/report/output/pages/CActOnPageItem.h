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

    // Where on the page the visited items have their origin; who leads into nested items adds
    // to it meanwhile.
    QPoint offset;
    // From 0.
    int pageIndex;
};

// Collects, line by line, what the items under a point tell about themselves.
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
