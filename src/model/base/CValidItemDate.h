#pragma once

#include "base/time/COleDateTime.h"

// Dates are compared as COleDateTime does it: invalid sorts before null, and null before every real time.
namespace Zadeve {

// These give the start of the day, its last second (23:59:59), and the start of a day some days away. A null or invalid
// value is returned as it is.
COleDateTime StartOfDay(const COleDateTime& time);
COleDateTime StartOfDay(const QDate& date);
COleDateTime EndOfDay(const COleDateTime& time);
COleDateTime AddDays(const COleDateTime& time, int days);

// The range of days on which a row, or the contents of a collection, are valid. From is always the start of its day and
// To the end of its day; a null bound is open. The range is empty when To lies before From.
class CValidItemDate
{
public:
    CValidItemDate() = default;
    CValidItemDate(const COleDateTime& from, const COleDateTime& to)
    {
        SetValidFrom(from);
        SetValidTo(to);
    }
    // An empty range, from tomorrow to today. It stands for something that was never read.
    static CValidItemDate MakeEmpty();

    const COleDateTime& GetValidFrom() const { return m_validFrom; }
    const COleDateTime& GetValidTo() const { return m_validTo; }
    void SetValidFrom(const COleDateTime& from) { m_validFrom = StartOfDay(from); }
    void SetValidTo(const COleDateTime& to) { m_validTo = EndOfDay(to); }
    void Clear() { *this = {}; }

    bool IsEmpty() const;
    bool Contains(const COleDateTime& time) const;
    // Returns the time itself when the range contains it, else the nearer bound.
    COleDateTime GetNearest(const COleDateTime& time) const;

    // Narrows this range to the part that it shares with the other.
    void Restrict(const COleDateTime& from, const COleDateTime& to);
    void RestrictTo(const CValidItemDate& other) { Restrict(other.m_validFrom, other.m_validTo); }

    // Widens this range to the smallest that contains both.
    void Extend(const COleDateTime& from, const COleDateTime& to);
    void ExtendWith(const CValidItemDate& other) { Extend(other.m_validFrom, other.m_validTo); }
    void ExtendTo(const COleDateTime& time) { Extend(time, time); }

    // Cuts the other range out of this one and keeps the side on which reference lies. The reference must lie outside
    // the other range.
    void ExcludeRange(const COleDateTime& from, const COleDateTime& to, const COleDateTime& reference);
    void ExcludeRange(const CValidItemDate& other, const COleDateTime& reference)
    {
        ExcludeRange(other.m_validFrom, other.m_validTo, reference);
    }

    // Empties the range and keeps its end, which tells how far something was handled.
    void StartDayAfterEnd();

    // Both move one bound outwards and never inwards. They return true when the bound moved.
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
