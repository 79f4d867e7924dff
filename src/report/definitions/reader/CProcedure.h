#pragma once

#include <QHash>
#include <QStringList>

#include <optional>
#include <vector>

// Lines with parameters, recorded by #proc or #function and unfolded by #call.
struct CProcedure
{
    enum class Kind { Procedure, Function };
    struct CProcParam
    {
        QString name;
        QString defaultValue;
    };
    using CProcParams = std::vector<CProcParam>;

    QString name;
    CProcParams parameters;
    // For each name, the index of the first parameter that has it.
    QHash<QString, std::size_t> parameterPlaces;
    // The lines of the body. The first is the rest of the line on which the parameters end.
    QStringList body;
    // The number of the body's first line in the file.
    int firstLine = 0;
};

// The arguments of a call. An argument that was left out has no value.
using CProcActualParams = std::vector<std::optional<QString>>;

// A procedure that is being unfolded.
struct CProcCall
{
    const CProcedure* procedure;
    CProcActualParams arguments;
    // The line on which the #call stands.
    int callLine;
    int linesDelivered = 0;

    // Where the body line that was delivered last stands in the file.
    int GetLine() const { return procedure->firstLine + linesDelivered - 1; }
};
