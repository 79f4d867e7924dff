#include "expression/values/ValueOrder.h"

#include "base/strings/Digits.h"

#include <QStringView>

namespace {

// Walks over one of the two texts being compared, and remembers where the current run of digits began.
class CNaturalCursor
{
public:
    explicit CNaturalCursor(QStringView text) : m_text(text) {}

    // Returns 0 at the end of the text.
    char16_t Get() const { return At(m_position); }
    bool IsAtEnd() const { return m_position >= m_text.size(); }

    void Advance()
    {
        const bool inNumber = IsDigit(Get());
        ++m_position;
        if (!inNumber)
            m_numberStart = m_position;
    }

    bool HasNumber() const { return IsDigit(At(m_numberStart)); }

    // Returns the digits of the current number without leading zeros, and moves behind them.
    QStringView TakeNumber()
    {
        qsizetype begin = m_numberStart;
        while (At(begin) == '0')
            ++begin;
        m_position = begin;
        while (IsDigit(Get()))
            ++m_position;
        m_numberStart = m_position;
        return m_text.mid(begin, m_position - begin);
    }

private:
    char16_t At(qsizetype index) const { return index < m_text.size() ? m_text.at(index).unicode() : u'\0'; }

    QStringView m_text;
    qsizetype m_position = 0;
    qsizetype m_numberStart = 0;
};

// Without leading zeros the longer number is the larger one.
int CompareNumbers(QStringView a, QStringView b)
{
    return a.size() != b.size() ? (a.size() < b.size() ? -1 : 1) : a.compare(b);
}

} // namespace

bool IsTextLessNatural(const QString& a, const QString& b)
{
    CNaturalCursor left(a);
    CNaturalCursor right(b);
    while (!left.IsAtEnd() || !right.IsAtEnd()) {
        if (!left.IsAtEnd() && !right.IsAtEnd() && left.Get() == right.Get()) {
            left.Advance();
            right.Advance();
        } else if (left.HasNumber() && right.HasNumber()) {
            if (const int order = CompareNumbers(left.TakeNumber(), right.TakeNumber()))
                return order < 0;
        } else {
            return right.IsAtEnd() ? false : left.IsAtEnd() || left.Get() < right.Get();
        }
    }
    return false;
}
