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

// What is handed from object to object while one page is laid out. It owns nothing.
struct CPrintFormatRequest
{
    // The bits of mode.
    enum Mode : unsigned {
        // The pass over a page in which only grids that are too wide go on; nothing else moves.
        FirstPass = 0x1,
        // Repeats and grids begin again.
        RestartPass = 0x4,
        // The first repetition of a run that only measures, and every one of them.
        FirstMeasuredItem = 0x8,
        NoInitPhase = 0x10,
        MeasuringItems = 0x40,
    };
    // The bits of flags.
    enum Flag : unsigned {
        // A relation found that what was laid out doesn't hold any more.
        RunAgain = 0x1,
        // Set for every new page; taken away by what had to wait for the next one.
        NewPage = 0x4,
        // A repeat ended the page. The next page set-up takes it as the start of a document.
        AreaUsedUp = 0x8,
        // No page items are made.
        LayoutOnly = 0x10,
        CheckingLayout = 0x20,
        RunningRelations = 0x40,
        // Objects are laid out as if for the first time; columns of grids don't shrink.
        Restart = 0x80,
    };

    CPrintFormatRequest() = default;
    explicit CPrintFormatRequest(CPrintOutput* output, CPrintPage* target = nullptr) : context(output), page(target) {}

    bool IsFirstPass() const { return mode & FirstPass; }
    bool HasFlag(unsigned mask) const { return flags & mask; }
    void SetFlag(unsigned mask, bool on = true) { flags = on ? flags | mask : flags & ~mask; }

    // Formatting needs it.
    CPrintOutput* context = nullptr;
    // Without one no page items are made.
    CPrintPage* page = nullptr;
    unsigned mode = 0;
    // The mode of the relation that is asking an object to look at its page items.
    int relationMode = 0;
    int limit = std::numeric_limits<int>::max();
    unsigned flags = 0;
    int pageNumber = -1;
    int lastPageNumber = -1;
    // The innermost one; null outside all collections that gather running text.
    CPrintFormatScope* scope = nullptr;
    // The item that was added last; valid until the page is cut back.
    CPrintPageItem* lastItem = nullptr;
    // Where the last object was placed.
    QRect rect;
};

// Sets or clears flags of a request or an output, and gives those bits their former values
// back when it ends.
class CPrintFlagScope
{
public:
    CPrintFlagScope(unsigned& flags, unsigned mask, bool on = true) : m_flags(flags), m_mask(mask), m_before(flags & mask)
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

// Gathers the running text that the children of a collection write while they are formatted.
// On the stack of that call. A shared one leaves the text to the enclosing scope.
class CPrintFormatScope
{
public:
    CPrintFormatScope(CPrintFormatRequest& request, bool shared);
    ~CPrintFormatScope() { m_request.scope = m_previous; }
    Q_DISABLE_COPY(CPrintFormatScope)

    void AddFragment(CPrintTextFragment fragment) { m_fragments.push_back(std::move(fragment)); }
    // For a layout that goes back.
    int GetFragmentCount() const { return static_cast<int>(m_fragments.size()); }
    void TruncateFragments(int count) { m_fragments.resize(std::min(count, GetFragmentCount())); }
    // Both leave the scope empty. Inserting is for the GUI thread.
    void InsertFragments(QTextCursor& cursor);
    void ClearFragments() { m_fragments.clear(); }

private:
    CPrintFormatRequest& m_request;
    CPrintFormatScope* m_previous;
    std::vector<CPrintTextFragment> m_fragments;
};
