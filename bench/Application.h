#pragma once

#include <QApplication>

#include <clocale>

// The one application object of the benchmarks, for those whose objects need an event loop.
// Windows are drawn without a display, unless the environment names a platform.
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
    // Never ended: the platform's plug-in is gone before static objects are.
    new QApplication(count, arguments);
    std::setlocale(LC_NUMERIC, "C");
}
