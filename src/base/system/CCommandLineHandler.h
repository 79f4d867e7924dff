#pragma once

#include <QStringList>

// Gives the program's arguments their meaning, one call each.
class CCommandLineHandler
{
public:
    virtual ~CCommandLineHandler() = default;

    // The first argument is the program's name; it and empty ones are passed over.
    void ParseCommandLineArguments(const QStringList& arguments);

    // A switch begins with "-", or with "/" when no other "/" follows; its text comes
    // without that character. isLast tells the last argument of the list.
    virtual void OnParameter(const QString& text, bool isSwitch, bool isLast) = 0;
};

// The arguments of the running application.
void ProcessApplicationArguments(CCommandLineHandler& handler);
