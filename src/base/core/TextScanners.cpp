#include "base/core/TextScanners.h"

#include <charconv>

namespace {

template<class T> int ReadDigits(const T*& cursor, int maxCount, int radix)
{
    unsigned value = 0;
    for (; maxCount > 0; --maxCount, ++cursor) {
        const int digit = DigitValue(static_cast<ZnChar>(*cursor));
        if (digit >= radix)
            break;
        value = value * static_cast<unsigned>(radix) + static_cast<unsigned>(digit);
    }
    return static_cast<int>(value);
}

} // namespace

int ReadDecimal(const char*& cursor, int maxCount)
{
    return ReadDigits(cursor, maxCount, 10);
}

int ReadDecimal(const ZnChar*& cursor, int maxCount)
{
    return ReadDigits(cursor, maxCount, 10);
}

int ParseUnsignedRadix(const ZnChar* text, const ZnChar*& end, int count, int radix)
{
    end = text;
    return ReadDigits(end, count, radix);
}

int ParseIntegerRadix(const ZnChar* text, const ZnChar*& end, int count, int radix)
{
    end = text;
    if (count <= 0)
        return 0;
    const bool isSigned = *text == '+' || *text == '-';
    const int value = ParseUnsignedRadix(text + isSigned, end, count - isSigned, radix);
    return *text == '-' ? static_cast<int>(0u - static_cast<unsigned>(value)) : value;
}

void AppendInteger(CSafeStringPtr& view, int value, int radix, int width, ZnChar fill)
{
    if (radix < 2 || radix > 36)
        return;
    const unsigned amount = value < 0 ? 0u - static_cast<unsigned>(value) : static_cast<unsigned>(value);
    char digits[32];
    const char* const end = amount ? std::to_chars(digits, std::end(digits), amount, radix).ptr : digits;

    if (value < 0 && fill != ' ')
        AppendCharAdvance(view, '-');
    for (int missing = width - static_cast<int>(end - digits); missing > 0; --missing)
        AppendCharAdvance(view, fill);
    if (value < 0 && fill == ' ')
        AppendCharAdvance(view, '-');
    for (const char* digit = digits; digit < end; ++digit)
        AppendCharAdvance(view, static_cast<ZnChar>(*digit));
}

void AppendCharAdvance(CSafeStringPtr& view, ZnChar character)
{
    view.AppendAdvance(&character, 1);
}

const ZnChar* FindFileNamePart(const ZnChar* path, const ZnChar* end, bool both, ZnChar separator,
    ZnChar otherSeparator)
{
    const auto isSeparator = [=](ZnChar character) {
        return character == separator || (both && character == otherSeparator);
    };
    if (!end)
        end = path + TextLength(path);
    else if (end > path && !isSeparator(*end) && isSeparator(end[-1]))
        --end;
    const ZnChar* name = path;
    for (const ZnChar* at = path; at < end && *at; ++at) {
        if (isSeparator(*at))
            name = at + 1;
    }
    return name;
}
