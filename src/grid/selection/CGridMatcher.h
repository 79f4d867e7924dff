#pragma once

// What a search through a grid looks for.
class CGridMatcher
{
public:
    virtual ~CGridMatcher() = default;

    virtual bool IsForward() const = 0;
    virtual void Begin() {}
    // Data indexes; between two columns the header's row is asked too. True ends the search.
    virtual bool Test(int row, int column) = 0;
};
