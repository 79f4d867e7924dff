#include "report/definitions/reader/CDefines.h"

#include "base/text/WhiteSpace.h"

#include <algorithm>
#include <string_view>
#include <vector>

bool IsDefinitionSeparator(QChar character)
{
    return std::u16string_view(u" \t(){}[]=,.-+<>*/;&|!%").find(character.unicode()) != std::u16string_view::npos;
}

int SkipDefinitionSpaces(QStringView text, int position)
{
    while (position < text.size() && IsWhiteSpace(text[position].unicode()))
        ++position;
    return position;
}

// Expands the defines in one line.
class CDefines::CExpansion
{
public:
    CExpansion(const CValues& values, qint64 allowance) : m_values(values), m_allowance(allowance) {}

    void Append(const QString& text);
    bool GaveUp() const { return work > m_allowance; }

    QString result;
    qint64 work = 0;

private:
    using Define = CValues::value_type;
    static constexpr std::size_t MaxDepth = 100;

    const Define* Match(QStringView text);
    void AppendValue(const Define& define);

    const CValues& m_values;
    const qint64 m_allowance;
    std::vector<const Define*> m_expanding;
};

void CDefines::CExpansion::Append(const QString& text)
{
    work += text.size() + 1;
    if (text.contains(QLatin1String("#define"), Qt::CaseInsensitive)) {
        result += text;
        return;
    }
    bool isWordStart = true;
    for (int position = 0; position < text.size() && !GaveUp();) {
        if (const Define* define = isWordStart ? Match(QStringView(text).mid(position)) : nullptr) {
            AppendValue(*define);
            position += define->first.size();
        } else {
            result += text[position];
            isWordStart = IsDefinitionSeparator(text[position++]);
        }
    }
}

// A name may itself contain separators, so several names can match. The shortest wins, except among names that begin
// with a character outside ASCII, where the longest does.
const CDefines::CExpansion::Define* CDefines::CExpansion::Match(QStringView text)
{
    const Define* match = nullptr;
    for (int end = 1; end <= text.size() && !GaveUp(); ++end) {
        if (end < text.size() && !IsDefinitionSeparator(text[end]))
            continue;
        work += end;
        const QStringView word = text.left(end);
        const auto define = m_values.lower_bound(word);
        if (define == m_values.end() || !define->first.startsWith(word))
            break;
        if (define->first.size() == end && std::count(m_expanding.begin(), m_expanding.end(), &*define) == 0) {
            match = &*define;
            if (text[0].unicode() < 128)
                break;
        }
    }
    return match;
}

void CDefines::CExpansion::AppendValue(const Define& define)
{
    if (m_expanding.size() == MaxDepth) {
        work = m_allowance + 1;
        return;
    }
    m_expanding.push_back(&define);
    Append(define.second);
    m_expanding.pop_back();
}

void CDefines::Define(const QString& text)
{
    const int start = SkipDefinitionSpaces(text, 0);
    int end = start;
    while (end < text.size() && !IsWhiteSpace(text[end].unicode()))
        ++end;
    if (end > start)
        m_values[text.mid(start, end - start)] = text.mid(SkipDefinitionSpaces(text, end));
}

qint64 CDefines::Substitute(QString& line, qint64 allowance) const
{
    if (m_values.empty())
        return 0;
    CExpansion expansion(m_values, allowance);
    expansion.Append(line);
    if (!expansion.GaveUp())
        line = expansion.result;
    return expansion.work;
}
