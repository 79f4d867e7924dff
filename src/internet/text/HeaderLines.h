#pragma once

#include <QString>

// Functions for a block of HTTP header lines, each ending in CR LF. A name matches a line that begins with that name
// and a colon.
namespace HeaderLines {

void Append(QString& block, const QString& lines);
// Removes the first line of that name. Here the case of the name matters.
void Remove(QString& block, const QString& name);
// Returns the value of the first line of that name, ignoring case, or an empty text.
QString GetValue(const QString& block, const QString& name);

} // namespace HeaderLines
