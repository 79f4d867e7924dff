#pragma once

#include <QString>

// Blocks of header lines, CR LF behind each. A name matches a line that begins with it and
// goes on with a colon at once.
namespace HeaderLines {

void Append(QString& block, const QString& lines);
// Takes the first line of that name out, with its end; upper and lower case differ.
void Remove(QString& block, const QString& name);
// Of the first line of that name, in any case; empty without one.
QString GetValue(const QString& block, const QString& name);

} // namespace HeaderLines
