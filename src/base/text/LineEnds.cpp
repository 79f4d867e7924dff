#include "base/text/LineEnds.h"

void ConvertLineEnds(const ZnChar* text, CSafeStringBuilder& out, LineEnd style)
{
    static constexpr const char* styles[] = {"\r", "\n", "\r\n", "\n\r"};
    const char* lineEnd = styles[static_cast<int>(style)];
    for (; text && *text; ++text) {
        if (*text != '\r' && *text != '\n') {
            out.AppendChar(*text);
            continue;
        }
        out.AppendA(lineEnd);
        if (text[1] == (*text == '\r' ? '\n' : '\r'))
            ++text;
    }
}

void ConvertLineEndsInPlace(QString& text, LineEnd style)
{
    if (text.isEmpty())
        return;
    CSafeStringBuilder out;
    ConvertLineEnds(ToZnChars(text), out, style);
    text = out.GetQCString();
}
