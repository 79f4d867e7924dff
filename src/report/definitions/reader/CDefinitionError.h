#pragma once

#include <QString>
#include <QStringList>

#include <functional>
#include <vector>

// A fault in a definition file. All texts are plain.
struct CDefinitionError
{
    // ToHtml shortens texts that have more characters than this.
    static constexpr int MaxShownLength = 2000;

    struct Call
    {
        int line;
        QString procedure;
        QStringList arguments;
    };

    // The line in the file; -1 for a fault of the file as a whole.
    int line = -1;
    QString sourceText;
    // The calls that led to the line, outermost first.
    std::vector<Call> calls;
    // The message is empty when showing the source line says enough.
    QString message;

    // Formats the error for the error dialog, with the line numbers as links.
    QString ToHtml() const;
};

// Receives the errors of a definition. It is called on the thread that finds the error.
using CDefinitionErrorHandler = std::function<void(const CDefinitionError&)>;

// Builds the message of a definition error from its translated pattern. Each "%s" takes the next value. The values
// come from the definition, so they are inserted as they are and never searched for placeholders.
QString FillInMessage(const QString& pattern, const QStringList& values);
