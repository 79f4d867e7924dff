#pragma once

// The base class of a scope that is active on its thread as long as an object of the derived class exists.
template<class Scope> class CThreadScope
{
public:
    CThreadScope() { ++s_depth; }
    ~CThreadScope() { --s_depth; }
    CThreadScope(const CThreadScope&) = delete;
    CThreadScope& operator=(const CThreadScope&) = delete;

    static bool IsActive() { return s_depth > 0; }

private:
    inline static thread_local int s_depth = 0;
};

// While a CPreviewScope exists, evaluations on its thread have no side effects: assignments and the functions that
// remember values change nothing. It is used when an expression is evaluated only to find its type, which must not
// count as a real evaluation.
class CPreviewScope : public CThreadScope<CPreviewScope>
{
};

// While a CSettledTypeScope exists, GetResultType gives None for an expression whose type rests on a condition, and
// evaluates nothing.
class CSettledTypeScope : public CThreadScope<CSettledTypeScope>
{
};
