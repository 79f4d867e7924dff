#include "report/output/text/TextTemplate.h"

#include "base/text/NumberText.h"

#include <optional>

namespace {

// Reads the placeholder's number behind a per cent sign and moves past it. Returns 0 when there is no number.
int TakePlaceholder(const ZnChar** position)
{
    const ZnChar* at = *position;
    if (*at >= '1' && *at <= '9')
        return *(*position)++ - '0';
    if (*at != '(')
        return 0;
    const int number = WideToLong(at + 1, &at);
    if (number < 1 || *at != ')')
        return 0;
    *position = at + 1;
    return number;
}

// Moves past the '%' or "<format>" that may end a placeholder, and returns the format if there is one.
std::optional<QCString> TakeEnding(const ZnChar** position)
{
    const ZnChar* const start = *position;
    if (*start == '%')
        ++*position;
    const int length = *start == '<' ? static_cast<int>(QStringView(start).indexOf('>')) : -1;
    if (length < 0)
        return std::nullopt;
    *position += length + 1;
    return QCString(start + 1, length - 1);
}

} // namespace

QCString FillTemplate(const QCString& text, int fieldCount, bool removesSpaceAfterNull, const CTemplateValue& valueOf)
{
    QCString filled;
    const ZnChar* noOverride = nullptr;
    for (const ZnChar* at = text.GetWideBuffer(); *at;) {
        const ZnChar character = *at++;
        if (character != '%' || !*at) {
            filled += QChar(character);
            continue;
        }
        const int number = TakePlaceholder(&at);
        if (number == 0)
            filled += QChar(*at++);
        if (number == 0 || number > fieldCount)
            continue;

        const std::optional<QCString> formatOverride = TakeEnding(&at);
        if (formatOverride)
            noOverride = u"";
        const QCString value = valueOf(number - 1, formatOverride ? formatOverride->GetWideBuffer() : noOverride);
        filled += value;
        if (value.isEmpty() && removesSpaceAfterNull && *at == ' ')
            ++at;
    }
    return filled;
}
