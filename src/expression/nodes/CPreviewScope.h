#pragma once

// While a CPreviewScope exists, evaluations on its thread have no side effects: assignments and the functions that
// remember values change nothing. It is used when an expression is evaluated only to find its type, which must not
// count as a real evaluation.
class CPreviewScope
{
public:
    CPreviewScope() { ++s_depth; }
    ~CPreviewScope() { --s_depth; }
    CPreviewScope(const CPreviewScope&) = delete;
    CPreviewScope& operator=(const CPreviewScope&) = delete;

    static bool IsActive() { return s_depth > 0; }

private:
    inline static thread_local int s_depth = 0;
};

// While a CSettledTypeScope exists, GetResultType gives None for an expression whose type rests on a condition, and
// evaluates nothing.
class CSettledTypeScope
{
public:
    CSettledTypeScope() { ++s_depth; }
    ~CSettledTypeScope() { --s_depth; }
    CSettledTypeScope(const CSettledTypeScope&) = delete;
    CSettledTypeScope& operator=(const CSettledTypeScope&) = delete;

    static bool IsActive() { return s_depth > 0; }

private:
    inline static thread_local int s_depth = 0;
};
