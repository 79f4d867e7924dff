#pragma once

#include <QApplication>

#include <clocale>

// Creates the one application object, for benchmarks that need an event loop. Windows are drawn without a display,
// unless the environment names a platform.
inline void MakeApplication()
{
    if (qApp)
        return;
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) {
        qputenv("QT_QPA_PLATFORM", "offscreen");
        qputenv("QT_QUICK_BACKEND", "software");
    }
    static int count = 1;
    static char name[] = "benchmarks";
    static char* arguments[] = {name, nullptr};
    // The object is never deleted, because Qt's platform plug-in is unloaded before static objects are destroyed.
    new QApplication(count, arguments);
    std::setlocale(LC_NUMERIC, "C");
}
