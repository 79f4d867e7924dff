#include "grid/clipboard/HtmlTable.h"

#include "base/xml/CXMLFile.h"
#include "base/xml/CXMLStringFile.h"

#include <QRegularExpression>
#include <QTextDocumentFragment>

namespace {

// HTML may leave out end tags, so an end tag also closes the open elements that come later in this list.
enum class XmlPasteGridTokens { Table, Head, Body, Cell, Row, None };
using Token = XmlPasteGridTokens;

Token ToToken(const CXmlValue& name)
{
    constexpr const char* Names[] = {"table", "thead", "tbody", "td", "tr"};
    const auto found = std::find_if(std::begin(Names), std::end(Names),
        [&](const char* known) { return name.CompareNoCaseA(known) == 0; });
    return static_cast<Token>(found - std::begin(Names));
}

// The XML reader knows only a few of HTML's named characters, and drops the ampersand of anything
// else. So names and lone ampersands are written as numeric references first.
QCString WithNumericReferences(const QString& html)
{
    static const QRegularExpression named(QStringLiteral(R"(&(?!#)(?:\w+;)?)"));
    QString result;
    int done = 0;
    for (auto matches = named.globalMatch(html); matches.hasNext();) {
        const QRegularExpressionMatch match = matches.next();
        result += html.midRef(done, match.capturedStart() - done);
        const QString text = QTextDocumentFragment::fromHtml("<pre>" + match.captured() + "</pre>").toPlainText();
        for (const uint character : text.toUcs4())
            result += QStringLiteral("&#%1;").arg(character);
        done = match.capturedEnd();
    }
    return result + html.mid(done);
}

class TableReader
{
public:
    void Open(Token token);
    void Close(Token token);
    void AddText(const QString& text);

    std::vector<CHtmlTableCell> cells;

private:
    // The open elements, outermost first. Only the elements of tables are kept, since the others make no difference.
    std::vector<Token> m_open;
    CGridCell m_place{0, 0};
    int m_cellDepth = 0;
    bool m_isInHead = false;
};

void TableReader::Open(Token token)
{
    const bool isInTable = !m_open.empty() && m_open.back() == Token::Table;
    if (token == Token::None || ((token == Token::Head || token == Token::Body) && !isInTable))
        return;
    m_open.push_back(token);
    m_isInHead = m_isInHead || token == Token::Head;
    m_cellDepth += token == Token::Cell;
}

void TableReader::Close(Token token)
{
    if (token == Token::None)
        return;
    while (!m_open.empty() && m_open.back() > token)
        m_open.pop_back();
    if (!m_open.empty() && m_open.back() == token)
        m_open.pop_back();

    if (token == Token::Head) {
        m_isInHead = false;
    } else if (token == Token::Cell && m_cellDepth > 0) {
        ++m_place.column;
        --m_cellDepth;
    } else if (token == Token::Row) {
        m_place = {0, m_place.row + 1};
    }
}

void TableReader::AddText(const QString& text)
{
    if (m_cellDepth == 0)
        return;
    if (cells.empty() || cells.back().place != m_place)
        cells.push_back({m_place, {}, m_isInHead});
    cells.back().text += text;
}

} // namespace

std::vector<CHtmlTableCell> ReadHtmlTable(const QCString& html)
{
    const QCString markup = WithNumericReferences(html);
    CXMLStringFile source;
    source.SetText(markup.GetWideBuffer(), markup.size());
    CXMLFile xml;
    xml.Dialect = CXMLFile::Html;
    xml.KeepSpaces = xml.JoinLines = xml.KeepLineBreaks = true;
    xml.Attach(&source);

    TableReader table;
    Token lastOpened = Token::None;
    CXmlValue value;
    for (int kind = XmlOther; xml.ReadNext(value, kind);) {
        if (kind == XmlStartElement) {
            table.Open(lastOpened = ToToken(value));
            if (value.CompareNoCaseA("br") == 0)
                table.AddText(QStringLiteral(" "));
        } else if (kind == XmlEndElement || kind == XmlEmptyElementEnd) {
            table.Close(kind == XmlEndElement ? ToToken(value) : lastOpened);
        } else if (kind == XmlText || kind == XmlOther) {
            table.AddText(value.GetQCString());
        }
    }
    for (CHtmlTableCell& cell : table.cells)
        cell.text = cell.text.simplified();
    return std::move(table.cells);
}
