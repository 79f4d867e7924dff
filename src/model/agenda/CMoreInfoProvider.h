#pragma once

namespace Zadeve {

// A collection of infos asks this for more when a screen scrolls past its end.
class CMoreInfoProvider
{
public:
    enum class Answer { Nothing = 0, Last = 1, MaybeMore = 2 };

    virtual ~CMoreInfoProvider() = default;

    // Adds later infos to the collection.
    virtual Answer ReadMore() = 0;
};

} // namespace Zadeve
