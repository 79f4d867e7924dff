#include "report/definitions/reader/CPrintReadDef.h"

#include "base/text/WhiteSpace.h"
#include "platform/files/LocalPath.h"
#include "platform/files/RegularFile.h"
#include "platform/folders/SharedFolders.h"

#include <QFileInfo>
#include <QRegularExpression>

namespace {

// The work that reading one definition may take, in characters. Every line costs LineCost on top of its length, so that
// endless empty lines use the allowance up too.
constexpr qint64 Allowance = 8'000'000;
constexpr int LineCost = 16;
constexpr qint64 MaxFileSize = 16'000'000;

const QLatin1String Marker(";;>");

// Appends the line without the markers that open and close blocks. False when it has none.
bool AppendWithoutBlockMarkers(QString& text, const QString& line, bool& isOpen)
{
    const auto findMarker = [&](int from) { return line.indexOf(QLatin1String(isOpen ? "]]]" : "[[["), from); };
    int position = 0;
    for (int marker = findMarker(0); marker >= 0; marker = findMarker(position)) {
        text += line.midRef(position, marker - position);
        position = marker + 3;
        isOpen = !isOpen;
    }
    text += line.midRef(position);
    return position > 0;
}

// Returns the length of the operator or bracket with which the text begins; 0 for anything else.
int SymbolLength(QStringView text)
{
    if (text.size() > 1 && text[1] == '=' && QStringView(u"+-*/&|").contains(text[0]))
        return 2;
    return QStringView(u"<>{}[]=").contains(text[0]) ? 1 : 0;
}

} // namespace

CPrintReadDef::CPrintReadDef(const QmWidgetBase* dialogParent) : m_dialogParent(dialogParent)
{
    connect(this, &CPrintReadDef::ShowMessageInMainThread, this, &CPrintReadDef::ShowSentMessage);
}

bool CPrintReadDef::Open(const QCString& path)
{
    Reset();
    m_fileName = path;
    m_definitions.clear();
    return ReOpen();
}

bool CPrintReadDef::ReOpen()
{
    Close();
    m_sections.reset();
    if (!IsRegularFile(m_fileName) || QFileInfo(ToLocalPath(m_fileName)).size() > MaxFileSize
        || !OpenFile(m_fileName, FlagShareRead))
        return false;
    // A definition acts with this user's rights, so no other account may have written it.
    if (IsForeignSharedFile(*this)) {
        Close();
        return false;
    }
    Rewind();
    return true;
}

bool CPrintReadDef::Close()
{
    const bool closed = CIncludeFile::Close();
    Rewind();
    m_lineNumber = -1;
    return closed;
}

void CPrintReadDef::Rewind()
{
    CIncludeFile::Rewind();
    ClearIncludes();
    m_definitionStack.clear();
    m_currentDefinition = nullptr;
    m_ifLevels.clear();
    m_calls.clear();
    m_suspendedCalls.clear();
    m_assembledLine.reset();
    m_cursor = NoCursor;
    m_allowance = Allowance;
    m_hasPassedBound = false;
}

void CPrintReadDef::Reset()
{
    m_ifLevels.clear();
    m_calls.clear();
    for (CProcCalls& calls : m_suspendedCalls)
        calls.clear();
    m_procedures.clear();
    m_defines.Clear();
    m_cursor = NoCursor;
}

void CPrintReadDef::PushInclude()
{
    if (!AreIncludesEnabled())
        return;
    m_definitionStack.push_back(m_currentDefinition);
    m_suspendedCalls.push_back(std::exchange(m_calls, {}));
    CIncludeFile::PushInclude();
}

bool CPrintReadDef::PopInclude()
{
    if (!AreIncludesEnabled() || m_definitionStack.empty())
        return false;
    m_currentDefinition = m_definitionStack.back();
    m_definitionStack.pop_back();
    m_calls = std::move(m_suspendedCalls.back());
    m_suspendedCalls.pop_back();
    return CIncludeFile::PopInclude();
}

bool CPrintReadDef::GotoDefinition(CPrintDocDefinition& definition)
{
    m_currentDefinition = nullptr;
    EnableIncludes(false);
    const bool found = EnterSection(QStringLiteral("Document%1").arg(definition.definitionNumber));
    EnableIncludes(true);
    if (found)
        m_currentDefinition = &definition;
    return found;
}

bool CPrintReadDef::EnterSection(const QString& name)
{
    if (!m_sections)
        IndexSections();
    const auto section = m_sections->constFind(name);
    if (section == m_sections->constEnd() || !GotoPlace(*section))
        return false;
    m_cursor = NoCursor;
    QCString token;
    const bool entered = ReadToken(token, false) && ReadToken(token, false);
    return entered && Spend(GetPosition() - section->position);
}

void CPrintReadDef::IndexSections()
{
    m_sections.emplace();
    CIncludeFile::Rewind();
    for (QCString token;;) {
        m_cursor = NoCursor;
        const CIncludeLine place = GetPlace();
        if (!ReadToken(token, false))
            return;
        if (token == u"[" && ReadToken(token, false) && !m_sections->contains(token))
            m_sections->insert(token, place);
    }
}

bool CPrintReadDef::Spend(qint64 characters)
{
    if (m_allowance < 0)
        return false;
    m_allowance -= characters;
    if (m_allowance < 0)
        ReportPassedBound(tr("De definitie is te groot of herhaalt zich zonder einde."));
    return m_allowance >= 0;
}

void CPrintReadDef::ReportPassedBound(const QString& message)
{
    m_hasPassedBound = true;
    ReportErrorText(message);
}

bool CPrintReadDef::FetchLine()
{
    while (m_allowance >= 0) {
        if (m_calls.empty()) {
            if (ReadRawLine())
                return true;
            if (!PopInclude())
                return false;
        } else if (ExpandProcLine(m_calls.back())) {
            return true;
        } else {
            m_calls.pop_back();
        }
    }
    return false;
}

// Fetches the next line that is no directive and that no condition leaves out.
bool CPrintReadDef::ReadActiveLine(bool substitute)
{
    while (FetchLine() && Spend(GetFetchedLine().size() + LineCost)) {
        if (substitute && !Spend(m_defines.Substitute(GetFetchedLine(), m_allowance)))
            return false;
        const QString& fetched = GetFetchedLine();
        const QString line = fetched.mid(SkipDefinitionSpaces(fetched, 0));
        if (line.startsWith('#'))
            RunDirective(line);
        else if (GetIncludeDepth() > 0 && line.startsWith(QLatin1String("[Document"), Qt::CaseInsensitive))
            PopInclude();
        else if (IsActive())
            return true;
    }
    return false;
}

bool CPrintReadDef::ReadLine(bool substitute)
{
    m_assembledLine.reset();
    m_cursor = NoCursor;
    if (!m_currentDefinition)
        return FetchLine();
    if (!ReadActiveLine(substitute))
        return false;

    QString block;
    bool isOpen = false;
    if (!AppendWithoutBlockMarkers(block, GetFetchedLine(), isOpen))
        return true;
    while (isOpen && ReadActiveLine(substitute)) {
        block += '\n';
        AppendWithoutBlockMarkers(block, GetFetchedLine(), isOpen);
    }
    m_assembledLine = block;
    return true;
}

const QCString& CPrintReadDef::GetCurrentText() const
{
    if (m_assembledLine)
        return *m_assembledLine;
    return m_calls.empty() ? m_rawLine : m_procedureLine;
}

int CPrintReadDef::GetCurrentLine() const
{
    return m_calls.empty() ? m_lineNumber : m_calls.back().GetLine();
}

bool CPrintReadDef::ReadToken(QCString& token, bool substitute, bool* marked)
{
    bool isMarked = false;
    token.clear();
    for (bool isComplete = false; !isComplete;) {
        if (m_cursor == NoCursor || m_cursor >= GetCurrentText().size()) {
            m_cursor = NoCursor;
            if (!token.isEmpty())
                break;
            if (!ReadLine(substitute))
                return false;
            m_cursor = 0;
            isMarked = false;
            continue;
        }

        const QStringView rest = GetCurrentText().midRef(m_cursor);
        if (IsWhiteSpace(rest[0].unicode())) {
            ++m_cursor;
            isComplete = !token.isEmpty();
        } else if (rest.startsWith(Marker)) {
            m_cursor += Marker.size();
            isMarked = true;
        } else if (rest[0] == ';') {
            m_cursor = NoCursor;
        } else if (const int length = SymbolLength(rest)) {
            if (token.isEmpty()) {
                token = rest.left(length).toString();
                m_cursor += length;
            }
            isComplete = true;
        } else {
            token += rest[0];
            ++m_cursor;
        }
    }
    if (marked)
        *marked = isMarked;
    return true;
}

bool CPrintReadDef::ReadIndex(QCString& index)
{
    // A part is a quoted text, or else has no blanks. In quotes, a backslash escapes the next character unless an "@"
    // stands before them.
    static const QRegularExpression part(QStringLiteral(R"(@"[^"]*+"|"(?:[^"\\]|\\.)*+"|[^][\s"@]++|\S)"));
    int depth = 1;
    index.clear();
    for (auto parts = part.globalMatch(GetCurrentText(), m_cursor); depth > 0 && parts.hasNext();) {
        const QRegularExpressionMatch match = parts.next();
        const QString text = match.captured();
        depth += (text == u"[") - (text == u"]");
        index += text;
        m_cursor = match.capturedEnd();
    }
    return depth == 0;
}

bool CPrintReadDef::GetRestOfLine(QCString& text)
{
    if (m_cursor != NoCursor) {
        text = GetCurrentText().mid(std::exchange(m_cursor, NoCursor));
        return true;
    }
    if (!ReadLine(false))
        return false;
    text = GetCurrentText().trimmed();
    return true;
}

bool CPrintReadDef::IsLineExhausted() const
{
    if (m_cursor == NoCursor)
        return true;
    const QStringView text = GetCurrentText().midRef(0);
    int position = SkipDefinitionSpaces(text, m_cursor);
    while (text.mid(position).startsWith(Marker))
        position = SkipDefinitionSpaces(text, position + Marker.size());
    return position >= text.size() || text[position] == ';';
}
