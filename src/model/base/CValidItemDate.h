#pragma once

#include "base/time/COleDateTime.h"

// Dates of the agenda order as COleDateTime does: invalid, then null, then time.
namespace Zadeve {

// The same day at 00:00:00, at 23:59:59, and the days around it at 00:00:00. A value
// without a date comes back as it is.
COleDateTime StartOfDay(const COleDateTime& time);
COleDateTime StartOfDay(const QDate& date);
COleDateTime EndOfDay(const COleDateTime& time);
COleDateTime AddDays(const COleDateTime& time, int days);

// The days on which a row, or a collection's contents, hold. From starts its day and To
// ends it; a null bound is open. A To before From makes an empty range.
class CValidItemDate
{
public:
    CValidItemDate() = default;
    CValidItemDate(const COleDateTime& from, const COleDateTime& to)
    {
        SetValidFrom(from);
        SetValidTo(to);
    }
    // Holds nothing, from tomorrow to today: what was never read.
    static CValidItemDate MakeEmpty();

    const COleDateTime& GetValidFrom() const { return m_validFrom; }
    const COleDateTime& GetValidTo() const { return m_validTo; }
    void SetValidFrom(const COleDateTime& from) { m_validFrom = StartOfDay(from); }
    void SetValidTo(const COleDateTime& to) { m_validTo = EndOfDay(to); }
    void Clear() { *this = {}; }

    bool IsEmpty() const;
    bool Contains(const COleDateTime& time) const;
    // The time itself when the range holds it, else the bound that lies nearer.
    COleDateTime GetNearest(const COleDateTime& time) const;

    // The part that both ranges hold.
    void Restrict(const COleDateTime& from, const COleDateTime& to);
    void RestrictTo(const CValidItemDate& other) { Restrict(other.m_validFrom, other.m_validTo); }

    // The smallest range that holds both.
    void Extend(const COleDateTime& from, const COleDateTime& to);
    void ExtendWith(const CValidItemDate& other) { Extend(other.m_validFrom, other.m_validTo); }
    void ExtendTo(const COleDateTime& time) { Extend(time, time); }

    // Cuts the other range out and keeps the side of reference, which lies outside it.
    void ExcludeRange(const COleDateTime& from, const COleDateTime& to, const COleDateTime& reference);
    void ExcludeRange(const CValidItemDate& other, const COleDateTime& reference)
    {
        ExcludeRange(other.m_validFrom, other.m_validTo, reference);
    }

    // Empties the range and keeps its end, which tells how far something was handled.
    void StartDayAfterEnd();

    // For read windows: move one bound outwards, to a null one at the most. True when it moved.
    bool WidenFrom(const COleDateTime& from);
    bool WidenTo(const COleDateTime& to);

    static bool IsLater(const COleDateTime& a, const COleDateTime& b) { return a < b; }

    friend bool operator==(const CValidItemDate& a, const CValidItemDate& b)
    {
        return a.m_validFrom == b.m_validFrom && a.m_validTo == b.m_validTo;
    }

private:
    COleDateTime m_validFrom;
    COleDateTime m_validTo;
};

// The range around one date for which a collection was built. It starts open and is
// narrowed while the collection fills, so that it ends as the longest period in which
// the contents stay the same.
class CValidItemDateAround : public CValidItemDate
{
public:
    explicit CValidItemDateAround(const COleDateTime& around = {}) : m_around(around) {}

    const COleDateTime& GetAround() const { return m_around; }

private:
    COleDateTime m_around;
};

} // namespace Zadeve
