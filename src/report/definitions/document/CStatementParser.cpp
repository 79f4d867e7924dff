#include "report/definitions/document/CStatementParser.h"

#include "base/core/CException.h"
#include "report/definitions/items/CCollection.h"
#include "report/definitions/values/ValueReaders.h"
#include "report/objects/base/PrintFlags.h"

#include <QCoreApplication>
#include <QScopedValueRollback>

namespace {

// These limits protect the stack and the memory: layout walks the tree by recursion, and an item takes some kilobytes.
constexpr int MaxDepth = 64;
constexpr std::size_t MaxItems = 20000;
constexpr int MaxDeclarations = 10000;

bool IsAssignmentOperator(const QString& token)
{
    static const QStringList operators{"=", "+=", "-=", "*=", "/=", "&=", "|="};
    return operators.contains(token);
}

// True for a token that can't be a name.
bool IsSymbol(const QString& token)
{
    static const QStringList brackets{"<", ">", "{", "}", "[", "]"};
    return brackets.contains(token) || IsAssignmentOperator(token);
}

QString TooLarge()
{
    return QCoreApplication::translate("CPrintDocumentFile",
        "De definitie bevat te veel objecten of variabelen, of is te diep genest.");
}

} // namespace

QCString CPrintDocumentFile::CStatementParser::NextToken()
{
    if (!m_unread.isEmpty())
        return std::exchange(m_unread, {});
    m_beginsLine = m_reader.IsLineExhausted();
    QCString token;
    return m_reader.ReadToken(token, true) ? token : QCString();
}

void CPrintDocumentFile::CStatementParser::DropStatement(const QCString& token)
{
    if (m_beginsLine)
        m_unread = token;
    else
        m_reader.DropRestOfLine();
}

void CPrintDocumentFile::CStatementParser::AbortLoad(const QString& message)
{
    m_reader.ReportErrorText(message);
    throw new ZentaException::CUserException;
}

bool CPrintDocumentFile::CStatementParser::ParseTopLevel()
{
    for (QCString token = NextToken(); !token.isEmpty() && token != u"[" && token != u"}"; token = NextToken()) {
        if (token == u"{" && !ParseObject(nullptr))
            return false;
        if (std::optional<CVariable> variable = token == u"Global" ? ParseDeclaration(token) : std::nullopt) {
            variable->index.clear();
            if (m_document.m_root)
                m_document.CompileVariable(*variable, *m_document.FindVariableContext(token));
        }
    }
    return true;
}

bool CPrintDocumentFile::CStatementParser::ParseObject(CItemBase* parent)
{
    const QScopedValueRollback<int> depth(m_depth, m_depth + 1);
    if (m_depth > MaxDepth || m_document.m_items.size() == MaxItems)
        AbortLoad(TooLarge());
    CItemBase& item = AddItem(NextToken(), parent);
    const bool isComplete = ParseObjectBody(item);
    item.OnRead(m_document);
    return isComplete;
}

CPrintDocumentFile::CItemBase& CPrintDocumentFile::CStatementParser::AddItem(const QCString& kind, CItemBase* parent)
{
    const std::optional<CItemFactory> factory = m_document.m_objectKinds.Find(kind);
    if (!factory)
        AbortLoad({});
    CItemBase& item = *m_document.m_items.emplace_back((*factory)());
    item.kindWord = kind;
    item.parent = parent;
    item.line = m_reader.GetCurrentLine();
    if (item.typeCode == CItemBase::FontType)
        ++m_document.m_fontCount;

    // An item inside a kind that takes no children becomes the next sibling of that item.
    while (parent && !parent->AsCollection())
        parent = parent->parent;
    (parent ? parent->AsCollection()->children : m_document.m_topItems).push_back(&item);
    return item;
}

bool CPrintDocumentFile::CStatementParser::ParseObjectBody(CItemBase& item)
{
    for (QCString token = NextToken(); !token.isEmpty() && token != u"}"; token = NextToken()) {
        if (token == u"Set" || token == u"Global") {
            if (const std::optional<CVariable> variable = ParseDeclaration(token == u"Global" ? token : QCString()))
                item.variables.push_back(*variable);
        } else if (token == u"{" ? !ParseObject(&item) : !ParseProperty(item, token)) {
            return false;
        }
    }
    return true;
}

bool CPrintDocumentFile::CStatementParser::ParseProperty(CItemBase& item, const QCString& name)
{
    const int nameLine = m_reader.GetCurrentLine();
    const QCString assignment = NextToken();
    if (name == u"[" && assignment.startsWith(QLatin1String("Document"), Qt::CaseInsensitive)) {
        m_reader.ReportErrorText(QCoreApplication::translate("CPrintDocumentFile",
            "Een haakje is niet gesloten. Controleer het afdruk definitie document."));
        return false;
    }
    if (!IsAssignmentOperator(assignment)) {
        m_reader.ReportErrorText(QCoreApplication::translate("CPrintDocumentFile", "toekenningsoperator verwacht."),
            nameLine == m_reader.GetCurrentLine() ? CPrintReadDef::CurrentLine : nameLine);
        return false;
    }

    const std::optional<int> id = m_document.m_properties.Find(name);
    if (!id)
        m_reader.ReportError();
    if (QCString value; m_reader.GetRestOfLine(value) && id)
        item.SetProperty(*id, value, m_document);
    return true;
}

// Parses what follows Set or Global, whose fullest form is "<Phase> Context.Name[1][2] += value".
std::optional<CPrintDocumentFile::CVariable> CPrintDocumentFile::CStatementParser::ParseDeclaration(
    const QCString& context)
{
    if (++m_declarations > MaxDeclarations)
        AbortLoad(TooLarge());
    const auto drop = [this](const QCString& token) {
        DropStatement(token);
        return std::nullopt;
    };
    CVariable variable;
    variable.context = context;
    variable.phase = PrintPhase::Formatting;
    variable.name = NextToken();
    if (variable.name == u"<") {
        const QCString phase = NextToken();
        if (IsSymbol(phase))
            return drop(phase);
        ParsePhase(phase.GetWideBuffer(), variable.phase);
        if (const QCString end = NextToken(); end != u">")
            return drop(end);
        variable.name = NextToken();
    }
    if (IsSymbol(variable.name))
        return drop(variable.name);

    QCString token = NextToken();
    if (token == u".") {
        variable.context = std::exchange(variable.name, NextToken());
        token = NextToken();
    } else if (const int dot = variable.name.indexOf('.'); dot > 0 && !variable.name.contains('(')) {
        // The reader doesn't split tokens at a dot. "Object(Name).x" is left whole, because it is a valid expression.
        variable.context = variable.name.left(dot);
        variable.name.remove(0, dot + 1);
    }

    for (; token == u"["; token = NextToken()) {
        QCString index;
        if (!m_reader.ReadIndex(index)) {
            m_reader.DropRestOfLine();
            return std::nullopt;
        }
        variable.index += token + index;
    }

    variable.assignment = token;
    if (!IsAssignmentOperator(token))
        return drop(token);
    if (!m_reader.GetRestOfLine(variable.value))
        return std::nullopt;
    variable.line = m_reader.GetCurrentLine();
    return variable;
}
