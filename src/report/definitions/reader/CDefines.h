#pragma once

#include <QString>

#include <map>

// True when the character ends the name of a define or a procedure.
bool IsDefinitionSeparator(QChar character);
// Returns the index of the first character from the position on that isn't ASCII white space.
int SkipDefinitionSpaces(QStringView text, int position);

// The names that #define has given a text.
class CDefines
{
public:
    // The text is what follows "#define": a name and then, up to the end, its value.
    void Define(const QString& text);
    void Clear() { m_values.clear(); }

    // Replaces the defined names in the line, as whole words. Values are expanded in turn, except that a name isn't
    // expanded inside its own value. A line that contains "#define" is left alone. Returns the work done, in
    // characters; if that exceeds the allowance, the line stays as it was.
    qint64 Substitute(QString& line, qint64 allowance) const;

private:
    class CExpansion;
    using CValues = std::map<QString, QString, std::less<>>;

    CValues m_values;
};
