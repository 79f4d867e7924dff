#pragma once

#include <QString>
#include <QStringList>

#include <functional>
#include <vector>

// A fault in a definition file. All texts are plain.
struct CDefinitionError
{
    struct Call
    {
        int line;
        QString procedure;
        QStringList arguments;
    };

    // -1 for a fault of the file as a whole.
    int line = -1;
    QString sourceText;
    // The calls that led to the line, outermost first.
    std::vector<Call> calls;
    // Empty where the line speaks for itself.
    QString message;

    // For the error dialog: line numbers are links.
    QString ToHtml() const;
};

// Called on the thread that finds the error.
using CDefinitionErrorHandler = std::function<void(const CDefinitionError&)>;
