#include "expression/parser/DatePattern.h"

#include "base/strings/Digits.h"
#include "base/text/NumberText.h"

#include <QStringView>

#include <array>

namespace {

// The pattern letters for year, month, day, hour, minute and second, in the order of Fields.
constexpr QStringView letters = u"ymdhns";
using Fields = std::array<int, 6>;

bool MakeDateTime(QDateTime* out, const Fields& parts)
{
    *out = QDateTime(QDate(parts[0], parts[1], parts[2]), QTime(parts[3], parts[4], parts[5]));
    return out->isValid();
}

} // namespace

bool ReadDigit(int* value, const ZnChar** input)
{
    if (!IsDigit(**input))
        return false;
    *value = *value * 10 + (*(*input)++ - '0');
    return true;
}

bool ParseDateTimeByPattern(QDateTime* out, const ZnChar** input, const ZnChar* pattern)
{
    Fields parts{};
    int depth = 0;
    bool hasMatched = false;
    for (; *pattern && **input; ++pattern) {
        const auto part = letters.indexOf(QChar(*pattern));
        const bool isEscaped = *pattern == '\\' && pattern[1];
        if (part >= 0) {
            ReadDigit(&parts[part], input);
        } else if (*pattern == '[') {
            ++depth;
            hasMatched = false;
        } else if (*pattern == ']') {
            --depth;
            if (!hasMatched)
                return false;
        } else if (depth == 0 || isEscaped) {
            pattern += isEscaped ? 1 : 0;
            if (*(*input)++ != *pattern)
                return false;
        } else if (**input == *pattern) {
            ++*input;
            hasMatched = true;
        }
    }
    return MakeDateTime(out, parts);
}

bool ParseDateTimeNumbers(QDateTime* out, const ZnChar** input, const ZnChar* pattern)
{
    Fields parts{};
    for (; *pattern && **input; ++pattern) {
        const auto part = letters.indexOf(QChar(*pattern));
        if (part < 0)
            continue;
        parts[part] = WideToLong(*input, input);
        if (**input)
            ++*input;
    }
    return MakeDateTime(out, parts);
}
