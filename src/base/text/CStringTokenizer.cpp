#include "base/text/CStringTokenizer.h"

void CStringTokenizer::SplitText(const ZnChar* text, ZnChar separator, bool escapes)
{
    // The result is built aside, because text may point into one of the present fields.
    std::u16string fields;
    std::vector<std::size_t> starts;
    if (text && *text) {
        fields.reserve(static_cast<std::size_t>(TextLength(text)) + 1);
        starts.push_back(0);
        for (; *text; ++text) {
            if (*text == separator) {
                fields.push_back(0);
                starts.push_back(fields.size());
                continue;
            }
            // A backslash at the very end stands for itself.
            if (escapes && *text == '\\' && text[1])
                ++text;
            fields.push_back(*text);
        }
        fields.push_back(0);
    }
    m_text = std::move(fields);
    m_starts = std::move(starts);
}

void CStringTokenizer::Clear()
{
    m_text.clear();
    m_starts.clear();
}
