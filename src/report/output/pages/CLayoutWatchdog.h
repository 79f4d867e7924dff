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
    // The pages of a long table or text look alike from here.
    static constexpr int MaxAlikePages = 500;
    static constexpr int MaxIdlePages = 3;

    // Is told every page that isn't the last. An idle one has nothing but what repeats.
    bool IsStuckAfter(const CPrintPage& page, bool isIdle);

private:
    using Outline = std::vector<std::tuple<const CPrintObject*, const CPrintBaseParam*, QRect, bool>>;

    Outline m_lastOutline;
    int m_alikeCount = 0;
    int m_idleCount = 0;
};
