#include "base/text/TextUtilities.h"

#include "base/text/WhiteSpace.h"

#include <algorithm>

namespace {

QStringView View(const ZnChar* text)
{
    return {text, TextLength(text)};
}

bool BeginsWordAfter(QChar character)
{
    return character.isSpace() || View(u"-;./,").contains(character);
}

template<class Test> QCString TakeToken(const QString& text, int* position, Test separates)
{
    if (*position < 0)
        return {};
    const int begin = std::min(*position, text.size());
    const auto end = std::find_if(text.cbegin() + begin, text.cend(), separates);
    const int length = static_cast<int>(end - text.cbegin()) - begin;
    *position = end == text.cend() ? -1 : begin + length + 1;
    return text.mid(begin, length);
}

bool IsWordBoundary(ZnChar character)
{
    return character == 0 || View(u" :,;.?!%#~&^=\"'()[]{}-+*/\\<>").contains(QChar(character));
}

// Tests whether a word occurs at a given place in a text, under the rules of the FindWordFlag flags.
class WordMatcher
{
public:
    WordMatcher(const ZnChar* text, const ZnChar* end, const ZnChar* word, int flags)
        : m_text(text), m_end(end), m_word(View(word)), m_flags(flags)
    {
    }

    bool MatchesAt(const ZnChar* place) const
    {
        const QStringView found(place, m_word.size());
        return found.compare(m_word, m_flags & FindCaseSensitive ? Qt::CaseSensitive : Qt::CaseInsensitive) == 0
               && (!(m_flags & FindWholeWords) || IsWholeAt(place));
    }

private:
    bool IsWholeAt(const ZnChar* place) const
    {
        const ZnChar* behind = place + m_word.size();
        return (place == m_text || IsWordBoundary(place[-1])) && (behind == m_end || IsWordBoundary(*behind));
    }

    const ZnChar* m_text;
    const ZnChar* m_end;
    QStringView m_word;
    int m_flags;
};

// Follows a text from its start and tells whether the current character is plain text,
// outside parentheses and quotes.
class NestingTracker
{
public:
    bool IsPlain() const { return m_depth == 0 && !m_quote; }

    // Takes the character at the position and returns the last position consumed, which is the next one for a backslash
    // escape inside quotes.
    const ZnChar* Take(const ZnChar* at)
    {
        if (m_quote) {
            if (*at == '\\' && at[1])
                return at + 1;
            if (*at == m_quote)
                m_quote = 0;
        } else if (*at == '"' || *at == '\'') {
            m_quote = *at;
        } else if (*at == '(') {
            ++m_depth;
        } else if (*at == ')') {
            --m_depth;
        }
        return at;
    }

private:
    int m_depth = 0;
    ZnChar m_quote = 0;
};

} // namespace

int FindOneOfA(const QString& text, const char* set)
{
    return FindOneOf(text, ToZnChars(QString::fromLatin1(set)));
}

int FindOneOf(const QString& text, const ZnChar* set)
{
    const auto found = std::find_if(text.cbegin(), text.cend(), [set = View(set)](QChar c) { return set.contains(c); });
    return found == text.cend() ? -1 : static_cast<int>(found - text.cbegin());
}

int ReplaceAll(QString& text, const ZnChar* from, const ZnChar* to)
{
    const QString searched = ToQString(from);
    if (searched.isEmpty())
        return 0;
    const int count = text.count(searched);
    text.replace(searched, ToQString(to));
    return count;
}

int ReplaceAllChars(QString& text, ZnChar from, ZnChar to)
{
    const int count = text.count(QChar(from));
    text.replace(QChar(from), QChar(to));
    return count;
}

void RemoveChars(QString& text, int position, int count)
{
    text.remove(position, count < 0 ? text.size() : count);
}

QCString NextToken(const QString& text, const ZnChar* set, int* position)
{
    return TakeToken(text, position, [set = View(set)](QChar c) { return set.contains(c); });
}

QCString NextTokenA(const QString& text, const char* set, int* position)
{
    const QByteArray separators(set);
    return TakeToken(text, position, [&](QChar c) { return c.toLatin1() == 0 || separators.contains(c.toLatin1()); });
}

void ToLowerInPlace(ZnChar* text)
{
    for (; text && *text; ++text)
        *text = QChar::toLower(uint(*text));
}

void ToUpperInPlace(ZnChar* text)
{
    for (; text && *text; ++text)
        *text = QChar::toUpper(uint(*text));
}

void TitleCase(QString& text)
{
    bool begins = true;
    for (QChar& character : text) {
        if (character.isLetter()) {
            character = begins ? character.toUpper() : character.toLower();
            begins = false;
        } else if (BeginsWordAfter(character)) {
            begins = true;
        }
    }
}

void CapitalizeWords(ZnChar* text)
{
    ToLowerInPlace(text);
    bool begins = true;
    for (; text && *text; ++text) {
        if (begins)
            *text = QChar::toUpper(uint(*text));
        begins = IsWhiteSpace(*text) || View(u"-;./,").contains(QChar(*text));
    }
}

void SplitAtLastBlank(const QString& text, QString* rest, QString* head)
{
    const int blank = std::max(text.lastIndexOf(' '), text.lastIndexOf('\t'));
    const QString whole = text;
    if (blank >= 0)
        *rest = whole.mid(blank + 1);
    *head = whole.left(blank);
}

QCString LeftOfDollar(const QString& text)
{
    return text.left(text.indexOf('$'));
}

QCString MakeInitials(const QString& text)
{
    QString initials;
    bool begins = true;
    for (const QChar character : text) {
        if (begins && !character.isSpace() && initials.size() < 8)
            initials.append(character).append('.');
        begins = character.isSpace();
    }
    return initials;
}

QCString MakeValidFileName(const ZnChar* text)
{
    QString name = ToQString(text);
    for (QChar& character : name) {
        if (View(u"\\/:*?<>|").contains(character))
            character = '_';
    }
    return name;
}

QCString ParentOfDottedName(const ZnChar* text)
{
    const ZnChar* dot = text;
    NestingTracker nesting;
    for (const ZnChar* at = text; at && *at; ++at) {
        if (*at == '.' && nesting.IsPlain())
            dot = at;
        at = nesting.Take(at);
    }
    return QCString(text, static_cast<int>(dot - text));
}

QCString ReadParenthesizedText(const ZnChar** cursor)
{
    const ZnChar* const begin = *cursor;
    for (int depth = 0; **cursor; ++*cursor) {
        if (**cursor == '(')
            ++depth;
        else if (**cursor == ')' && depth-- == 0)
            break;
    }
    return QCString(begin, static_cast<int>(*cursor - begin));
}

const ZnChar* FindWord(const ZnChar* text, const ZnChar* word, int flags, const ZnChar* end)
{
    const int length = TextLength(word);
    if (!text || length == 0)
        return nullptr;
    if (!end)
        end = text + TextLength(text);
    const WordMatcher matcher(text, end, word, flags);
    const auto places = end - text - length + 1;
    for (std::ptrdiff_t i = 0; i < places; ++i) {
        const ZnChar* place = text + (flags & FindForward ? i : places - 1 - i);
        if (matcher.MatchesAt(place))
            return place;
    }
    return nullptr;
}

QCString VariantToText(const QVariant& value)
{
    switch (value.userType()) {
    case QMetaType::Nullptr: return QString(QLatin1String(""));
    case QMetaType::Short:
    case QMetaType::Int:
    case QMetaType::QString: return value.toString();
    case QMetaType::UChar: return QString(QChar(value.value<uchar>()));
    default: return {};
    }
}
