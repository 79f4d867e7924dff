#include "base/xml/CXMLFile.h"

#include "base/text/XmlCharacterReference.h"
#include "base/text/XmlEntities.h"

#include <array>

// A marker that opens a section with rules of its own, such as a comment or CDATA.
struct XmlSpecialToken
{
    QStringView open;
    QStringView close; // Empty when the token has no closing marker.
    int openKind;
    int closeKind;
    int bodyKind;
};

namespace {

constexpr XmlSpecialToken specialTokens[] = {
    {u"<!", u">", XmlDeclarationOpen, XmlDeclarationClose, XmlDeclarationText},
    {u"<!--", u"-->", XmlCommentOpen, XmlCommentClose, XmlCommentText},
    {u"<![CDATA[", u"]]>", XmlCDataOpen, XmlCDataClose, XmlCDataText},
    {u"<?", u"?>", XmlProcessingOpen, XmlProcessingClose, XmlProcessingText},
    {u"<?ZentaTopLevel?>", {}, XmlOther, XmlOther, XmlOther},
    {u"<CDATA>", u"</CDATA>", XmlCDataOpen, XmlCDataClose, XmlCDataText},
    {u"<ZentaTopLevel>", {}, XmlOther, XmlOther, XmlOther},
};

// A quick test on the character behind the '<', which spares most tags the search through specialTokens.
constexpr bool MayBeToken(QChar second)
{
    return second == '!' || second == '?' || second == 'C' || second == 'Z';
}

// The look-ahead must cover the longest token and one more character.
constexpr int markerAhead = 18;
static_assert(
    markerAhead <= CXmlBackupBuffer::MaxAhead && XmlCharacterReference::MaxLength <= CXmlBackupBuffer::MaxAhead);

// Classes of characters that end a run of characters which can be copied unchanged. A line feed ends every run, and so
// does a NUL, which the reader then skips.
enum Stops : unsigned char {
    Space = 1,
    EndOfName = 2,
    EndOfText = 4,
    EndOfBody = 8,
    EndOfAttributeName = 16,
    EveryRun = 0xFE
};

constexpr std::array<unsigned char, 128> MakeStops()
{
    std::array<unsigned char, 128> stops{};
    for (const char space : {' ', '\t', '\v', '\f', '\r', '\n'})
        stops[space] = Space | EndOfName | EndOfAttributeName;
    for (const char mark : {'/', '>'})
        stops[mark] |= EndOfName;
    for (const char mark : {'<', '&', '\r'})
        stops[mark] |= EndOfText;
    for (const char mark : {'-', ']', '<', '\r'})
        stops[mark] |= EndOfBody;
    for (const char mark : {'=', '>'})
        stops[mark] |= EndOfAttributeName;
    stops['\n'] |= EveryRun;
    stops[0] = EveryRun;
    return stops;
}

constexpr std::array<unsigned char, 128> stopsOf = MakeStops();

bool Is(ZnChar character, unsigned stops)
{
    return character < stopsOf.size() && (stopsOf[character] & stops);
}

bool IsAsciiSpace(ZnChar character)
{
    return Is(character, Space);
}

template<unsigned stops> bool EndsRun(ZnChar character)
{
    return Is(character, stops);
}

} // namespace

// The result of looking for an XmlSpecialToken at the current character.
struct CXMLFile::Marker
{
    const XmlSpecialToken* token = nullptr; // Null when no token is there.
    QStringView text;
    int matched = 0;       // How many characters of text are in the input.
    bool isCutOff = false; // The input ends inside the token or right behind it.
};

bool CXMLFile::Attach(CXMLBasicFile* source)
{
    m_source = source;
    m_stream.SetSource(source);
    m_state = State::Content;
    m_pendingKind = XmlOther;
    SetSection(nullptr);
    m_isTopLevel = false;
    return true;
}

void CXMLFile::SetSection(const XmlSpecialToken* section)
{
    m_section = section;
    m_markerStart = section ? section->close[0].unicode() : u'<';
}

void CXMLFile::MarkNode()
{
    m_nodeLine = m_stream.GetLine();
    m_nodeColumn = m_stream.GetColumn();
}

bool CXMLFile::ReadNext(CXmlValue& value, int& kind)
{
    value.Clear();
    kind = m_pendingKind;
    while (m_stream.EnsureData()) {
        if (value.IsEmpty())
            MarkNode();
        if (m_stream.GetChar() == 0)
            m_stream.Advance();
        else if (ReadStep(value, kind))
            return true;
    }
    m_pendingKind = XmlOther;
    kind = XmlOther;
    return RawMarkup && !value.IsEmpty();
}

bool CXMLFile::ReadStep(CXmlValue& value, int& kind)
{
    switch (m_state) {
    case State::Content: return ReadContent(value, kind);
    case State::TagOpen: return ReadTagOpen(value, kind);
    case State::TagName: return ReadTagName(value, kind);
    case State::TagBody: return ReadTagBody(value, kind);
    case State::AttributeValue: return kind == XmlAttributeValue ? ReadQuotedValue(value) : ReadValueStart(kind);
    }
    return false;
}

void CXMLFile::Take(CXmlValue& value)
{
    value.AppendChar(m_stream.GetChar());
    m_stream.Advance();
}

void CXMLFile::TakeMarkup(CXmlValue& value)
{
    if (RawMarkup)
        value.AppendChar(m_stream.GetChar());
    m_stream.Advance();
}

bool CXMLFile::ReadContent(CXmlValue& value, int& kind)
{
    if (m_stream.GetChar() == m_markerStart) {
        const Marker marker = FindMarker();
        if (marker.token)
            return ReadMarker(marker, value, kind);
    }
    switch (kind) {
    case XmlText: return m_isTopLevel ? ReadTopLevelText(value) : ReadText(value);
    case XmlCommentText:
    case XmlCDataText: return ReadSectionBody(value);
    case XmlProcessingText:
    case XmlDeclarationText: return ReadSkippedBody(value, kind);
    default: return ReadBetween(value, kind);
    }
}

// Reads between two tags, as long as no text has begun.
bool CXMLFile::ReadBetween(CXmlValue& value, int& kind)
{
    const ZnChar character = m_stream.GetChar();
    if (IsAsciiSpace(character))
        return ReadSpaceBetween(value, kind);
    if (character != '<') {
        kind = XmlText;
        return m_isTopLevel ? ReadTopLevelText(value) : ReadText(value);
    }
    if (!value.IsEmpty() && (KeepSpaces || RawMarkup))
        return true;
    m_isTopLevel = false;
    TakeMarkup(value);
    m_pendingKind = XmlStartElement;
    m_state = State::TagOpen;
    return false;
}

bool CXMLFile::ReadSpaceBetween(CXmlValue& value, int& kind)
{
    do {
        const ZnChar character = m_stream.GetChar();
        if (value.IsEmpty())
            MarkNode();
        if (character == '\r') {
            m_stream.Advance();
        } else if (character != '\n') {
            m_stream.AppendUntil(value,
                [](ZnChar next) { return !IsAsciiSpace(next) || next == '\r' || next == '\n'; });
        } else if (HandleLineBreak(value)) {
            kind = XmlText;
            return true;
        }
    } while (m_stream.EnsureData() && IsAsciiSpace(m_stream.GetChar()));
    return false;
}

bool CXMLFile::ReadText(CXmlValue& value)
{
    switch (m_stream.GetChar()) {
    case '<': return true;
    case '&': DecodeEntity(value); return false;
    case '\n': return HandleLineBreak(value);
    case '\r':
        if (!IsAsciiSpace(m_stream.GetPrevChar()))
            value.AppendChar(' ');
        m_stream.Advance();
        return false;
    case ' ':
        if (!KeepSpaces && IsAsciiSpace(m_stream.GetPrevChar())) {
            m_stream.Advance();
            return false;
        }
        break;
    }
    if (KeepSpaces) {
        m_stream.AppendUntil(value, EndsRun<EndOfText>);
        return false;
    }
    Take(value);
    m_stream.AppendUntil(value, [previous = m_stream.GetPrevChar()](ZnChar next) mutable {
        const bool repeatsSpace = next == ' ' && IsAsciiSpace(previous);
        previous = next;
        return repeatsSpace || Is(next, EndOfText);
    });
    return false;
}

bool CXMLFile::ReadTopLevelText(CXmlValue& value)
{
    switch (m_stream.GetChar()) {
    case '<':
        if (!m_stream.MatchAndSkip(u"<>"))
            return true;
        value.AppendText(u"<>");
        return false;
    case '\n': return HandleLineBreak(value);
    case '\r': m_stream.Advance(); return false;
    }
    Take(value);
    return false;
}

// Reads inside a comment or a CDATA section.
bool CXMLFile::ReadSectionBody(CXmlValue& value)
{
    switch (m_stream.GetChar()) {
    case '\n': return HandleLineBreak(value);
    case '\r': m_stream.Advance(); return false;
    }
    Take(value);
    m_stream.AppendUntil(value, EndsRun<EndOfBody>);
    return false;
}

// Reads inside a processing instruction or a declaration. Without RawMarkup only its line feeds can be kept.
bool CXMLFile::ReadSkippedBody(CXmlValue& value, int& kind)
{
    const ZnChar character = m_stream.GetChar();
    if (character == '\n')
        return HandleLineBreak(value);
    if (RawMarkup && !value.IsEmpty() && IsAsciiSpace(character) != IsAsciiSpace(m_stream.GetPrevChar()))
        return true;
    TakeMarkup(value);
    // HTML that office programs put on the clipboard ends instructions this way.
    if (!RawMarkup && kind == XmlProcessingText && character == '>') {
        kind = m_pendingKind = XmlOther;
        SetSection(nullptr);
    }
    return false;
}

bool CXMLFile::ReadTagOpen(CXmlValue& value, int& kind)
{
    m_state = State::TagName;
    const bool isEndTag = m_stream.GetChar() == '/';
    if (isEndTag) {
        m_pendingKind = XmlEndElement;
        TakeMarkup(value);
    }
    if (RawMarkup) {
        kind = isEndTag ? XmlEndTagOpen : XmlTagOpen;
        return true;
    }
    value.Clear();
    return false;
}

bool CXMLFile::ReadTagName(CXmlValue& value, int& kind)
{
    if (!m_stream.AppendUntil(value, EndsRun<EndOfName>) || m_stream.GetChar() == 0)
        return false;
    m_state = State::TagBody;
    kind = m_pendingKind;
    m_pendingKind = XmlOther;
    return true;
}

bool CXMLFile::ReadTagBody(CXmlValue& value, int& kind)
{
    if (kind == XmlAttributeName)
        return ReadAttributeName(value, kind);
    if (kind == XmlEmptyElementEnd)
        return ReadEmptyElementEnd(value, kind);

    const ZnChar character = m_stream.GetChar();
    if (character == '>') {
        m_state = State::Content;
        TakeMarkup(value);
        kind = RawMarkup ? XmlTagClose : XmlOther;
        return RawMarkup;
    }
    if (character == '\n' && RawMarkup)
        return HandleLineBreak(value);
    if (IsAsciiSpace(character)) {
        TakeMarkup(value);
        return false;
    }
    kind = character == '/' ? XmlEmptyElementEnd : XmlAttributeName;
    Take(value);
    return false;
}

bool CXMLFile::ReadAttributeName(CXmlValue& value, int& kind)
{
    if (!m_stream.AppendUntil(value, EndsRun<EndOfAttributeName>))
        return false;
    const ZnChar character = m_stream.GetChar();
    if (character == 0)
        return false;
    if (character == '\n' && RawMarkup)
        return HandleLineBreak(value);
    m_stream.Advance();
    if (character == '=') {
        m_state = State::AttributeValue;
        return true;
    }
    // An attribute without a value isn't reported.
    value.Clear();
    if (character == '>') {
        m_state = State::Content;
        kind = XmlOther;
    }
    return false;
}

// Reads on behind the slash of "/>".
bool CXMLFile::ReadEmptyElementEnd(CXmlValue& value, int& kind)
{
    const bool isEnd = m_stream.GetChar() == '>';
    m_stream.Advance();
    if (!isEnd)
        return false;
    m_state = State::Content;
    value.AssignText(RawMarkup ? u"/>" : u"");
    kind = RawMarkup ? XmlEmptyTagClose : XmlEmptyElementEnd;
    return true;
}

bool CXMLFile::ReadValueStart(int& kind)
{
    const ZnChar character = m_stream.GetChar();
    if (IsAsciiSpace(character) || character == '=') {
        m_stream.Advance();
    } else if (character == '"' || character == '\'') {
        m_quote = character;
        kind = XmlAttributeValue;
        m_stream.Advance();
    } else if (character == '>') {
        m_state = State::Content;
    } else if (Dialect == Html && character >= '!' && character <= 'z') {
        m_quote = 0;
        kind = XmlAttributeValue;
    } else {
        m_state = State::TagBody;
    }
    return false;
}

bool CXMLFile::ReadQuotedValue(CXmlValue& value)
{
    const ZnChar character = m_stream.GetChar();
    if (m_quote ? character == m_quote : IsAsciiSpace(character) || character == '>') {
        m_state = character == '>' ? State::Content : State::TagBody;
        m_stream.Advance();
        return true;
    }
    if (character == '\n') {
        if (KeepLineBreaks)
            value.AppendChar('\n');
        m_stream.Advance();
        return false;
    }
    Take(value);
    if (BackslashEscapes && character == '\\' && m_stream.EnsureData())
        Take(value);
    return false;
}

// Called when the current character is m_markerStart. The token that shares the most characters with the input is
// chosen, and it must then match in full: "<!-x" is neither a comment nor a declaration, but a tag.
CXMLFile::Marker CXMLFile::FindMarker()
{
    m_stream.EnsureAhead(markerAhead);
    const QStringView ahead = m_stream.GetAhead();
    if (!m_section && ahead.size() > 1 && !MayBeToken(ahead[1]))
        return {};

    Marker best;
    const auto consider = [&](const XmlSpecialToken& token, QStringView text) {
        const auto end = std::mismatch(text.begin(), text.end(), ahead.begin(), ahead.end()).first;
        const int matched = static_cast<int>(end - text.begin());
        if (matched > best.matched)
            best = {&token, text, matched, matched == ahead.size()};
    };
    if (m_section) {
        consider(*m_section, m_section->close);
    } else {
        for (const XmlSpecialToken& token : specialTokens)
            consider(token, token.open);
    }
    return best.isCutOff || best.matched == best.text.size() ? best : Marker();
}

bool CXMLFile::ReadMarker(const Marker& marker, CXmlValue& value, int& kind)
{
    const bool splits = SplitCData && m_section && m_section->bodyKind == XmlCDataText;
    const bool isNode = RawMarkup || splits;
    const auto skip = [&] {
        if (isNode)
            value.AppendChars(marker.text.utf16(), marker.matched);
        m_stream.Skip(marker.matched);
    };
    if (marker.isCutOff) {
        skip();
        return false;
    }
    // The text before the marker is reported first; the next call finds the marker again.
    if (!value.IsEmpty() && (isNode || kind == XmlText))
        return true;
    skip();

    if (m_section) {
        kind = m_section->closeKind;
        SetSection(nullptr);
        m_pendingKind = XmlOther;
    } else {
        kind = marker.token->openKind;
        SetSection(marker.token->close.isEmpty() ? nullptr : marker.token);
        m_isTopLevel = !m_section;
        m_pendingKind = marker.token->bodyKind;
    }
    if (!value.IsEmpty())
        return true;
    kind = m_pendingKind;
    return false;
}

void CXMLFile::DecodeEntity(CXmlValue& value)
{
    if (LiteralAmpersand) {
        Take(value);
        return;
    }
    m_stream.EnsureAhead(XmlCharacterReference::MaxLength);
    const QStringView ahead = m_stream.GetAhead();
    const ZnChar* const end = ahead.utf16() + ahead.size();
    constexpr unsigned groups = XmlEntity::Markup | XmlEntity::Quotes | XmlEntity::Foreign;
    if (const XmlEntity* const entity = MatchXmlEntity(ahead.utf16(), end, groups)) {
        value.AppendChar(entity->character);
        m_stream.Skip(entity->GetLength());
        return;
    }
    const auto reference = ReadXmlCharacterReference(ahead.utf16(), end);
    if (reference.length == 0) {
        TakeMarkup(value);
        return;
    }
    value.AppendCodePoint(reference.character);
    m_stream.Skip(reference.length);
}

// Handles the line feed at the current position. Returns true when that completes the node.
bool CXMLFile::HandleLineBreak(CXmlValue& value)
{
    const ZnChar previous = m_stream.GetPrevChar();
    if (SplitAtLineBreak && !value.IsEmpty() && (!IsAsciiSpace(previous) || previous == '\r'))
        return true;
    m_stream.Advance();
    if (KeepLineBreaks)
        value.AppendChar('\n');
    return SplitAtLineBreak ? KeepLineBreaks : !JoinLines && !value.IsEmpty();
}
