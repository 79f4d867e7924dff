#include "expression/values/DoubleText.h"

#include "base/strings/Digits.h"
#include "base/text/NumberText.h"
#include "base/text/WhiteSpace.h"

#include <QVarLengthArray>

#include <algorithm>
#include <cstdlib>

namespace {

// Collects a number in the form that strtod reads.
class CNumberScanner
{
public:
    explicit CNumberScanner(const ZnChar* text) : m_at(text) {}

    double Scan(ZnChar decimalMark, ZnChar groupMark)
    {
        SkipSpaces(&m_at);
        TakeSign();
        TakeDigits(groupMark);
        if (decimalMark && *m_at == decimalMark) {
            m_number.append('.');
            ++m_at;
            TakeDigits(0);
        }
        if (*m_at == 'e' || *m_at == 'E') {
            m_number.append('e');
            ++m_at;
            TakeSign();
            TakeDigits(0);
        }
        m_number.append('\0');
        return std::strtod(m_number.constData(), nullptr);
    }

    const ZnChar* GetEnd() const { return m_at; }

private:
    void TakeSign()
    {
        if (*m_at == '+' || *m_at == '-')
            m_number.append(static_cast<char>(*m_at++));
    }

    void TakeDigits(ZnChar skipped)
    {
        for (; IsDigit(*m_at) || (skipped && *m_at == skipped); ++m_at) {
            if (*m_at != skipped)
                m_number.append(static_cast<char>(*m_at));
        }
    }

    const ZnChar* m_at;
    QVarLengthArray<char, 64> m_number;
};

} // namespace

void DetectNumberSeparators(const ZnChar* text, NumberMarks marks, ZnChar* decimalMark, ZnChar* groupMark)
{
    *groupMark = 0;
    *decimalMark = marks == NumberMarks::Comma ? ',' : '.';
    if (marks != NumberMarks::FromText)
        return;
    const auto isMark = [](ZnChar character) { return character == '.' || character == ','; };
    const ZnChar* const end = text + TextLength(text);
    const ZnChar* const first = std::find_if(text, end, isMark);
    *decimalMark = first == end ? ZnChar(0) : *first;
    const ZnChar other = *decimalMark == '.' ? ',' : '.';
    if (first != end && std::find(first, end, other) != end) {
        *groupMark = *first;
        *decimalMark = other;
    }
}

double ParseDoubleWithMode(const ZnChar* text, const ZnChar** end, NumberMarks marks)
{
    ZnChar decimalMark, groupMark;
    DetectNumberSeparators(text, marks, &decimalMark, &groupMark);
    CNumberScanner scanner(text);
    const double value = scanner.Scan(decimalMark, groupMark);
    if (end)
        *end = scanner.GetEnd();
    return value;
}

double ParseDoubleWithDecimalChar(const ZnChar* text, const ZnChar** end, ZnChar decimalMark)
{
    return ParseDoubleWithMode(text, end,
        decimalMark == ','   ? NumberMarks::Comma
        : decimalMark == '.' ? NumberMarks::Point
                             : NumberMarks::FromText);
}

double ParseDoubleQString(const QString& text, int* end, ZnChar decimalMark)
{
    const ZnChar* const begin = ToZnChars(text);
    const ZnChar* behind = nullptr;
    const double value = ParseDoubleWithDecimalChar(begin, &behind, decimalMark);
    if (end)
        *end = static_cast<int>(behind - begin);
    return value;
}

QCString FormatDoubleWithChar(ZnChar decimalMark, double value, int decimals, ZeroTrimming trimming)
{
    QString text = QString::number(value, 'f', decimals < 0 ? 6 : decimals);
    if (decimalMark != '.')
        text.replace('.', QChar(decimalMark));
    if (trimming != ZeroTrimming::Keep)
        TrimZeros(text, QChar(decimalMark), trimming == ZeroTrimming::ZerosAndMark);
    return text;
}

int DoubleText::FormatDouble(ZnChar* buffer, int size, double value, ZnChar decimalMark, int decimals,
    ZeroTrimming trimming)
{
    const QCString text = FormatDoubleWithChar(decimalMark, value, decimals, trimming);
    const bool fits = text.size() < size;
    if (size > 0)
        std::copy_n(text.GetWideBuffer(), fits ? text.size() + 1 : 0, buffer);
    if (size > 0 && !fits)
        *buffer = 0;
    return fits ? text.size() : -1;
}
