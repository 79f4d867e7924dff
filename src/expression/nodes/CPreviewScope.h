#pragma once

// While one lives, evaluations on its thread answer but leave no trace: assignments and the
// built-ins that remember values change nothing. An expression is evaluated this way to find
// out what type it will have, and would otherwise count twice.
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
