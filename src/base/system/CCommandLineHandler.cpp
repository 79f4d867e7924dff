#include "base/system/CCommandLineHandler.h"

#include <QCoreApplication>

void CCommandLineHandler::ParseCommandLineArguments(const QStringList& arguments)
{
    for (int i = 1; i < arguments.size(); ++i) {
        const QString& text = arguments.at(i);
        if (text.isEmpty())
            continue;
        const bool isSwitch = text.startsWith('-') || (text.startsWith('/') && text.lastIndexOf('/') == 0);
        OnParameter(isSwitch ? text.mid(1) : text, isSwitch, i == arguments.size() - 1);
    }
}

void ProcessApplicationArguments(CCommandLineHandler& handler)
{
    handler.ParseCommandLineArguments(QCoreApplication::arguments());
}
