#pragma once

#include <QString>

#include <map>

// Whether the character ends a name for defines and procedures.
bool IsDefinitionSeparator(QChar character);
// The first place from position on that holds no white space of ASCII.
int SkipDefinitionSpaces(QStringView text, int position);

// The names that #define has given a text.
class CDefines
{
public:
    // What follows the directive: a name and, up to the end, its value.
    void Define(const QString& text);
    void Clear() { m_values.clear(); }

    // Replaces whole words; values are substituted in turn, but a name not inside its own
    // value. A line that holds "#define" stays. Gives up, and leaves the line as it was, when
    // that takes more than allowance characters of work. Returns the work that it took.
    qint64 Substitute(QString& line, qint64 allowance) const;

private:
    class CExpansion;
    using CValues = std::map<QString, QString, std::less<>>;

    CValues m_values;
};
