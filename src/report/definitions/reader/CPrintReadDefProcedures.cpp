#include "report/definitions/reader/CPrintReadDef.h"

namespace {

constexpr std::size_t MaxActiveCalls = 511;
// What a parameter or an argument costs of the allowance, in addition to its text.
constexpr int ArgumentCost = 8;

bool IsNameCharacter(QChar character)
{
    return character.unicode() < 128 && (character.isLetterOrNumber() || character == '_');
}

// Tracks quotes and parentheses to find where an item of a parameter or argument list ends.
struct CListItemState
{
    bool isQuoted = false;
    int depth = 0;

    bool StopsAt(QChar character, bool equalsStops)
    {
        if (isQuoted)
            return false;
        if (character == '(')
            ++depth;
        else if (character == ')')
            return --depth < 0;
        return depth == 0 && (character == ',' || (equalsStops && character == '='));
    }
};

} // namespace

// Reads what follows #proc, #function or #call, over as many lines as that takes.
class CPrintReadDef::CProcedureParser
{
public:
    CProcedureParser(CPrintReadDef& reader, const QString& text) : m_reader(reader), m_text(text) {}

    // When there is no name, this reports an error and returns an empty text.
    QString ReadName();
    bool ParseProcParams(CProcedure& procedure);
    bool ParseCallArgs(CProcActualParams& arguments);
    bool ParseBody(CProcedure& procedure, CProcedure::Kind kind);

private:
    bool AtEnd() const { return m_position >= m_text.size(); }
    QChar Peek() const { return m_text.at(m_position); }
    bool At(const char* word) const
    {
        return m_text.midRef(m_position).startsWith(QLatin1String(word), Qt::CaseInsensitive);
    }
    bool NextLine();
    bool SkipBlanks();
    QString ReadWord();
    bool ParseList(const std::function<void()>& parseItem);
    std::optional<QString> ParseParam(CListItemState& state, bool allowsDefault);
    QString ParseDefault(CListItemState& state);

    CPrintReadDef& m_reader;
    QString m_text;
    int m_position = 0;
};

// A directive inside a procedure's body may go on over the following lines of that body, but not beyond it.
bool CPrintReadDef::CProcedureParser::NextLine()
{
    const bool hasLine =
        m_reader.m_calls.empty() ? m_reader.ReadRawLine() : m_reader.ExpandProcLine(m_reader.m_calls.back());
    if (!hasLine || !m_reader.Spend(m_reader.GetFetchedLine().size() + ArgumentCost))
        return false;
    m_text = m_reader.GetFetchedLine();
    m_position = 0;
    return true;
}

bool CPrintReadDef::CProcedureParser::SkipBlanks()
{
    do
        m_position = SkipDefinitionSpaces(m_text, m_position);
    while (AtEnd() && NextLine());
    return !AtEnd();
}

QString CPrintReadDef::CProcedureParser::ReadWord()
{
    if (!SkipBlanks())
        return {};
    const int start = m_position;
    while (!AtEnd() && !IsDefinitionSeparator(Peek()))
        ++m_position;
    if (m_position == start)
        ++m_position;
    return m_text.mid(start, m_position - start);
}

QString CPrintReadDef::CProcedureParser::ReadName()
{
    const QString name = ReadWord();
    if (name.isEmpty())
        m_reader.ReportErrorText(tr("No proc name"));
    return name;
}

// Any other character than "(" stands for an empty list.
bool CPrintReadDef::CProcedureParser::ParseList(const std::function<void()>& parseItem)
{
    if (!SkipBlanks() || m_text.at(m_position++) != '(')
        return true;
    while (m_reader.Spend(ArgumentCost)) {
        SkipBlanks();
        parseItem();
        const QString separator = ReadWord();
        if (separator == ')')
            return true;
        if (separator != ',') {
            m_reader.ReportErrorText(tr("Invalid proc argument"));
            break;
        }
    }
    return false;
}

// Quotes around a whole value are dropped; around a part of one they stay.
std::optional<QString> CPrintReadDef::CProcedureParser::ParseParam(CListItemState& state, bool allowsDefault)
{
    QString value;
    bool sawQuote = false;
    bool dropsQuotes = false;
    for (; !AtEnd(); ++m_position) {
        QChar character = Peek();
        if (character == '\\') {
            if (++m_position; AtEnd())
                break;
            if (Peek() == 'r')
                continue;
            character = Peek() == 'n' ? QChar('\n') : Peek() == 't' ? QChar('\t') : Peek();
        } else if (character == '"') {
            state.isQuoted = !state.isQuoted;
            sawQuote = true;
            dropsQuotes = dropsQuotes || value.isEmpty();
            if (!dropsQuotes)
                value += character;
            continue;
        }
        if (state.StopsAt(character, allowsDefault))
            break;
        if (dropsQuotes && !state.isQuoted) {
            value = '"' + value + '"';
            dropsQuotes = false;
        }
        value += character;
    }
    return sawQuote || !value.isEmpty() ? std::optional(value) : std::nullopt;
}

QString CPrintReadDef::CProcedureParser::ParseDefault(CListItemState& state)
{
    QString value;
    if (AtEnd() || Peek() != '=')
        return value;
    for (++m_position; !AtEnd(); ++m_position) {
        if (Peek() == '"') {
            state.isQuoted = !state.isQuoted;
            continue;
        }
        if (Peek() == '\\')
            ++m_position;
        if (AtEnd() || state.StopsAt(Peek(), true))
            break;
        value += Peek();
    }
    return value;
}

bool CPrintReadDef::CProcedureParser::ParseProcParams(CProcedure& procedure)
{
    return ParseList([&] {
        CListItemState state;
        // The name is trimmed, because blanks before "=" or "," would keep it from matching in the body.
        const QString name = ParseParam(state, true).value_or(QString()).trimmed();
        if (!procedure.parameterPlaces.contains(name))
            procedure.parameterPlaces.insert(name, procedure.parameters.size());
        procedure.parameters.push_back({name, ParseDefault(state)});
    });
}

bool CPrintReadDef::CProcedureParser::ParseCallArgs(CProcActualParams& arguments)
{
    return ParseList([&] {
        CListItemState state;
        arguments.push_back(ParseParam(state, false));
    });
}

bool CPrintReadDef::CProcedureParser::ParseBody(CProcedure& procedure, CProcedure::Kind kind)
{
    procedure.firstLine = m_reader.GetCurrentLine();
    do {
        const int start = m_position;
        for (; (m_position = m_text.indexOf('#', m_position)) >= 0; ++m_position) {
            if (At(kind == CProcedure::Kind::Function ? "#endfunction" : "#endproc")) {
                procedure.body += m_text.mid(start, m_position - start);
                return true;
            }
            if (At("#endproc") || At("#proc") || At("#endfunction") || At("#function")) {
                m_reader.ReportErrorText(tr("Nested proc not supported"));
                return false;
            }
        }
        procedure.body += m_text.mid(start);
    } while (NextLine());
    m_reader.ReportErrorText(FillInMessage(tr("Proc %s has no end"), {procedure.name}));
    return false;
}

bool CPrintReadDef::ParseProc(const QString& text, CProcedure::Kind kind)
{
    CProcedureParser parser(*this, text);
    CProcedure procedure;
    procedure.name = parser.ReadName();
    if (procedure.name.isEmpty())
        return false;
    const bool isComplete = parser.ParseProcParams(procedure) && parser.ParseBody(procedure, kind);
    m_procedures.try_emplace(procedure.name, procedure);
    return isComplete;
}

bool CPrintReadDef::CallProc(const QString& text)
{
    const int line = GetCurrentLine();
    CProcedureParser parser(*this, text);
    const QString name = parser.ReadName();
    if (name.isEmpty())
        return false;
    if (m_calls.size() == MaxActiveCalls) {
        ReportPassedBound(FillInMessage(tr("Infinite recursion in %s"), {name}));
        return false;
    }
    const auto procedure = m_procedures.find(name);
    if (procedure == m_procedures.end()) {
        ReportErrorText(FillInMessage(tr("Proc %s not found"), {name}));
        return false;
    }
    CProcActualParams arguments;
    if (!parser.ParseCallArgs(arguments))
        return false;
    m_calls.push_back({&procedure->second, std::move(arguments), line});
    return true;
}

// A line that outgrows the allowance is cut short. The caller notices when it passes the line's length to Spend.
bool CPrintReadDef::ExpandProcLine(CProcCall& call)
{
    const CProcedure& procedure = *call.procedure;
    if (call.linesDelivered >= procedure.body.size())
        return false;
    const QString& line = procedure.body[call.linesDelivered++];

    const auto valueOf = [&](const QString& name) {
        const auto place = procedure.parameterPlaces.constFind(name);
        if (place == procedure.parameterPlaces.constEnd())
            return name;
        const bool isGiven = *place < call.arguments.size() && call.arguments[*place];
        return isGiven ? *call.arguments[*place] : procedure.parameters[*place].defaultValue;
    };

    m_procedureLine.clear();
    for (int position = 0; position < line.size() && m_procedureLine.size() <= m_allowance;) {
        const int start = position;
        while (position < line.size() && IsNameCharacter(line[position]))
            ++position;
        if (position > start)
            m_procedureLine += valueOf(line.mid(start, position - start));
        else if (line.midRef(position).startsWith(QLatin1String("##")))
            position += 2;
        else
            m_procedureLine += line[position++];
    }
    // Text that the substitution removed took work too.
    return Spend(std::max(0, line.size() - m_procedureLine.size()));
}

std::vector<CDefinitionError::Call> CPrintReadDef::BuildCallChain() const
{
    std::vector<CDefinitionError::Call> chain;
    for (const CProcCall& call : m_calls) {
        QStringList arguments;
        for (const std::optional<QString>& argument : call.arguments)
            arguments += argument.value_or(QString());
        chain.push_back({call.callLine, call.procedure->name, arguments});
    }
    return chain;
}
