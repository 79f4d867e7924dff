#pragma once

#include "base/strings/QCString.h"

#include <QRect>
#include <QTextCharFormat>

#include <algorithm>
#include <limits>
#include <vector>

class CPrintFormatScope;
class CPrintPage;
class CPrintPageItem;
class QTextCursor;
struct CPrintOutput;

// The arguments of a Format call, handed from object to object while one page is laid out. It owns nothing.
struct CPrintFormatRequest
{
    // The bits of mode.
    enum Mode : unsigned {
        // See IsFirstPass.
        FirstPass = 0x1,
        // Makes repeats and grids start again from their beginning. The page formatter never sets it.
        RestartPass = 0x4,
        // A run that only measures sets FirstMeasuredItem during a repeat's first repetition, and MeasuringItems from
        // then on.
        FirstMeasuredItem = 0x8,
        NoInitPhase = 0x10,
        MeasuringItems = 0x40,
    };
    // The bits of flags.
    enum Flag : unsigned {
        // A relation has changed which objects print, so the objects must be laid out once more.
        RunAgain = 0x1,
        // Set at the start of every page and cleared by an object that has to wait. No decision depends on it.
        NewPage = 0x4,
        // A page break, or a repeat whose slots are all filled, has ended the page on purpose. The flag lasts until the
        // next page's set-up clears it.
        AreaUsedUp = 0x8,
        // The layout is only a trial, so no page items are made.
        LayoutOnly = 0x10,
        CheckingLayout = 0x20,
        RunningRelations = 0x40,
        // Makes objects lay themselves out as if for the first time. The page formatter never sets it.
        Restart = 0x80,
    };

    CPrintFormatRequest() = default;
    explicit CPrintFormatRequest(CPrintOutput* output, CPrintPage* target = nullptr) : context(output), page(target) {}

    // Every page begins with a first pass, in which only tables that are too wide go on, with their next columns. If no
    // table does, the page is laid out again in an ordinary pass.
    bool IsFirstPass() const { return mode & FirstPass; }
    bool HasFlag(unsigned mask) const { return flags & mask; }
    void SetFlag(unsigned mask, bool on = true) { flags = on ? flags | mask : flags & ~mask; }

    // Must not be null when Format is called.
    CPrintOutput* context = nullptr;
    // The page that receives the page items; when it is null, none are made.
    CPrintPage* page = nullptr;
    unsigned mode = 0;
    // The layout uses neither of these two.
    int relationMode = 0;
    int limit = std::numeric_limits<int>::max();
    unsigned flags = 0;
    int pageNumber = -1;
    int lastPageNumber = -1;
    // The innermost scope that gathers running text; null outside all blocks and repeats.
    CPrintFormatScope* scope = nullptr;
    // The page item that was added last; null again once items are removed from the page.
    CPrintPageItem* lastItem = nullptr;
    // Where the last object was placed.
    QRect rect;
};

// Sets or clears flags of a request or an output, and restores those bits when it goes out of scope.
class CPrintFlagScope
{
public:
    CPrintFlagScope(unsigned& flags, unsigned mask, bool on = true)
        : m_flags(flags), m_mask(mask), m_before(flags & mask)
    {
        flags = on ? flags | mask : flags & ~mask;
    }
    ~CPrintFlagScope() { m_flags = (m_flags & ~m_mask) | m_before; }
    Q_DISABLE_COPY(CPrintFlagScope)

private:
    unsigned& m_flags;
    unsigned m_mask;
    unsigned m_before;
};

// A piece of running text.
struct CPrintTextFragment
{
    QCString text;
    QTextCharFormat format;
};

// Gathers the running text that the children of a collection write while they are formatted. It lives on the stack of
// that Format call. A shared scope leaves the text to the enclosing one.
class CPrintFormatScope
{
public:
    CPrintFormatScope(CPrintFormatRequest& request, bool shared);
    ~CPrintFormatScope() { m_request.scope = m_previous; }
    Q_DISABLE_COPY(CPrintFormatScope)

    void AddFragment(CPrintTextFragment fragment) { m_fragments.push_back(std::move(fragment)); }
    // These two let CPrintAttempt take back the text that was added since it began.
    int GetFragmentCount() const { return static_cast<int>(m_fragments.size()); }
    void TruncateFragments(int count) { m_fragments.resize(std::min(count, GetFragmentCount())); }
    // Both leave the scope empty. InsertFragments must be called on the GUI thread.
    void InsertFragments(QTextCursor& cursor);
    void ClearFragments() { m_fragments.clear(); }

private:
    CPrintFormatRequest& m_request;
    CPrintFormatScope* m_previous;
    std::vector<CPrintTextFragment> m_fragments;
};
