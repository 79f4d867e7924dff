#include "sample-school/service/TableXml.h"

#include <QDateTime>
#include <QXmlStreamReader>
#include <QXmlStreamWriter>

namespace {

const char* const ChangedAttribute = "changed";

QByteArray Element(const QByteArray& name, const QByteArray& content)
{
    return '<' + name + '>' + content + "</" + name + '>';
}

QByteArray RowElement(const QByteArray& name, const Table& table, const Row& row)
{
    QByteArray content;
    for (int i = 0; i < table.columns.size(); ++i) {
        const QString& value = row.values.at(i);
        if (!value.isEmpty())
            content += Element(table.columns.at(i).toLatin1(), value.toHtmlEscaped().toUtf8());
    }
    return Element(name, content) + '\n';
}

// The planner writes "NULL" for a missing id, and the largest number for a missing type. In a text column these are
// ordinary texts.
QString WithoutNull(const QString& column, const QString& value)
{
    const bool isText = column == "Text" || column == "Resource";
    const bool isMissing = value == "NULL" || value == "2147483647";
    return isMissing && !isText ? QString() : value;
}

// Leaves the reader behind the row; false when a column is unknown.
bool ReadRow(QXmlStreamReader& xml, const Table& table, Row& row)
{
    for (int i = 0; i < table.columns.size(); ++i)
        row.values.append(QString());
    while (xml.readNextStartElement()) {
        const QString column = xml.name().toString();
        const int place = table.columns.indexOf(column);
        if (place < 0)
            return false;
        row.values[place] = WithoutNull(column, xml.readElementText());
    }
    return !xml.hasError();
}

bool ReadTable(QXmlStreamReader& xml, const QString& changed, TableXml::Upload& upload)
{
    if (!xml.readNextStartElement() || xml.name() != QLatin1String("Name"))
        return false;
    const Table* const table = Table::Find(xml.readElementText());
    if (!table)
        return false;
    Rows rows;
    while (xml.readNextStartElement()) {
        const QString stamp = xml.attributes().value(ChangedAttribute).toString();
        Row row{{}, stamp.isEmpty() ? changed : stamp};
        if (xml.name() != QLatin1String("Row") || !ReadRow(xml, *table, row))
            return false;
        rows.append(row);
    }
    upload.append({table, rows});
    return !xml.hasError();
}

} // namespace

QByteArray TableXml::List(const Table& table, const Rows& rows)
{
    const QByteArray list = table.list.toLatin1();
    if (rows.isEmpty())
        return '<' + list + "/>\n";
    QByteArray content = "\n";
    for (const Row& row : rows)
        content += RowElement(table.row.toLatin1(), table, row);
    return Element(list, content) + '\n';
}

QByteArray TableXml::Reply(const QByteArray& content)
{
    return "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<Data>\n" + content + "</Data>\n";
}

QByteArray TableXml::Refusal(const QByteArray& code)
{
    return Reply(Element("Error", code) + '\n');
}

QByteArray TableXml::WriteUpload(const Upload& upload)
{
    QByteArray text;
    QXmlStreamWriter xml(&text);
    xml.writeStartElement("Tables");
    xml.writeTextElement("Version", "1");
    for (const auto& [table, rows] : upload) {
        xml.writeCharacters("\n");
        xml.writeStartElement("Table");
        xml.writeTextElement("Name", table->name);
        for (const Row& row : rows) {
            xml.writeCharacters("\n");
            xml.writeStartElement("Row");
            xml.writeAttribute(ChangedAttribute, row.changed);
            for (int i = 0; i < table->columns.size(); ++i)
                xml.writeTextElement(table->columns.at(i), row.values.at(i));
            xml.writeEndElement();
        }
        xml.writeEndElement();
    }
    xml.writeEndElement();
    return text;
}

std::optional<TableXml::Upload> TableXml::ReadUpload(const QByteArray& text, const QString& changed)
{
    QXmlStreamReader xml(text);
    if (!xml.readNextStartElement() || xml.name() != QLatin1String("Tables"))
        return std::nullopt;
    Upload upload;
    while (xml.readNextStartElement()) {
        if (xml.name() == QLatin1String("Version"))
            xml.skipCurrentElement();
        else if (xml.name() != QLatin1String("Table") || !ReadTable(xml, changed, upload))
            return std::nullopt;
    }
    while (!xml.atEnd())
        xml.readNext();
    if (xml.hasError())
        return std::nullopt;
    return upload;
}
