#pragma once

#include <QCoreApplication>

// The one application object of the benchmarks, for those whose objects need an event loop.
inline void MakeApplication()
{
    static int count = 1;
    static char name[] = "benchmarks";
    static char* arguments[] = {name, nullptr};
    static QCoreApplication application(count, arguments);
}
