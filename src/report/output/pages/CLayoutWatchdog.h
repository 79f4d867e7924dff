#pragma once

#include "report/objects/base/CPrintRenderData.h"

#include <QRect>

#include <tuple>
#include <vector>

class CPrintBaseParam;
class CPrintObject;
class CPrintPage;

// Notices a layout that makes the same page over and over, as happens when an object fits on no page.
class CLayoutWatchdog
{
public:
    // Pages are alike when the same objects lie in the same places and none has made progress. A page is compared with
    // the two before it, because odd and even pages may differ.
    static constexpr int MaxAlikePages = 500;
    static constexpr int MaxIdlePages = 3;

    // Must be called for every page except the last. A page is idle when it holds only what is repeated on every page.
    bool IsStuckAfter(const CPrintPage& page, bool isIdle);

private:
    using Item = std::tuple<const CPrintObject*, const CPrintBaseParam*, QRect, bool, CPrintRenderData::Progress>;
    using Outline = std::vector<Item>;

    Outline m_lastOutline;
    Outline m_outlineBefore;
    int m_alikeCount = 0;
    int m_idleCount = 0;
};
