#include "sync/tables/CXmlRowWriter.h"

#include "base/text/CXmlEscaper.h"

#include <QTextStream>

namespace {

// One character that XML doesn't allow would make the service refuse this upload and all
// later ones. Half a surrogate pair is dealt with when the stream writes UTF-8.
QString WithoutForbiddenCharacters(const QString& text)
{
    QString allowed;
    allowed.reserve(text.size());
    for (const QChar character : text) {
        if (!IsXmlControl(character.unicode()) && character.unicode() < 0xFFFE)
            allowed.append(character);
    }
    return allowed;
}

} // namespace

void CXmlRowWriter::BeginRow(const QStringList& names)
{
    m_names = names;
    m_column = 0;
    m_stream << "<Row>";
}

void CXmlRowWriter::EndRow()
{
    m_stream << "</Row>\n";
}

// The service wants a user type as a plain number, even when there is none.
void CXmlRowWriter::ID(const char* column, int id)
{
    const bool isKind = QLatin1String(column).endsWith(QLatin1String("Type"));
    Write(isKind ? Converter::IntToText(id) : Converter::IDToText(id));
}

void CXmlRowWriter::Text(const char*, const QString& text)
{
    CSafeStringBuilder escaped;
    CXmlEscaper(CXmlEscaper::EscapeAll).EscapeXmlToBuilder(ToZnChars(WithoutForbiddenCharacters(text)), escaped);
    Write(ToQString(escaped.GetText(), escaped.GetLength()));
}

void CXmlRowWriter::Write(const QString& value)
{
    const QString& name = m_names.at(m_column++);
    if (!name.isEmpty())
        m_stream << '<' << name << '>' << value << "</" << name << '>';
}
