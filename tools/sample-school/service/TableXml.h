#pragma once

#include "sample-school/school/Table.h"

#include <QByteArray>
#include <QMap>

#include <optional>

// Rows as XML: in a reply under the table's own list and row names, in an upload under
// "Table" and "Row".
namespace TableXml {

// Writes the rows as the table's list element. A missing value gets no element.
QByteArray List(const Table& table, const Rows& rows);

// Wraps the given elements into a whole reply.
QByteArray Reply(const QByteArray& content);
QByteArray Refusal(const QByteArray& code);

using Upload = QVector<QPair<const Table*, Rows>>;

// Writes rows in the form of an upload, with the stamp of each row's last change as an attribute.
QByteArray WriteUpload(const Upload& upload);

// Returns nothing when the text isn't a whole upload of known tables and columns. Rows without a stamp get the given
// one.
std::optional<Upload> ReadUpload(const QByteArray& xml, const QString& changed);

} // namespace TableXml
