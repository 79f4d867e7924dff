#pragma once

#include <QRect>

#include <tuple>
#include <vector>

class CPrintBaseParam;
class CPrintObject;
class CPrintPage;

// Notices a layout that makes the same page over and over, as it does when an object fits on none.
class CLayoutWatchdog
{
public:
    // The pages of a long table or text look alike from here; blank ones have no such excuse.
    static constexpr int MaxAlikePages = 500;
    static constexpr int MaxAlikeBlankPages = 3;

    // Is told every page that isn't the last.
    bool IsStuckAfter(const CPrintPage& page);

private:
    using Outline = std::vector<std::tuple<const CPrintObject*, const CPrintBaseParam*, QRect, bool>>;

    Outline m_lastOutline;
    int m_alikeCount = 0;
};
