#pragma once

#include <QStringList>

// Base for reading the command line: a subclass receives one OnParameter call for each argument.
class CCommandLineHandler
{
public:
    virtual ~CCommandLineHandler() = default;

    // Skips the first argument, which is the program's name, and all empty arguments.
    void ParseCommandLineArguments(const QStringList& arguments);

    // An argument is a switch when it begins with "-", or with its only "/"; text then lacks that character. isLast is
    // true for the last argument of the list.
    virtual void OnParameter(const QString& text, bool isSwitch, bool isLast) = 0;
};

// Passes the arguments of the running application to the handler.
void ProcessApplicationArguments(CCommandLineHandler& handler);
