#pragma once

#include <QString>

#include <vector>

// Whether the character ends a name for defines and procedures.
bool IsDefinitionSeparator(QChar character);

// The names that #define has given a text.
class CDefines
{
public:
    // What follows the directive: a name and, up to the end, its value.
    void Define(const QString& text);
    void Clear();

    // Replaces whole words; values are substituted in turn, but a name not inside its own
    // value. A line that holds "#define" stays. The work is taken from allowance, in
    // characters; when that drops below 0 the line is left as it was.
    void Substitute(QString& line, qint64& allowance) const;

private:
    struct CDefine
    {
        QString name;
        QString value;
    };
    class CExpansion;

    // Sorted by name.
    std::vector<CDefine> m_defines;
};
