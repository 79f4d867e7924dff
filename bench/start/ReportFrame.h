#pragma once

#include <QFile>
#include <QQuickWindow>

#include <cstdio>
#include <memory>

// Prints a line with the peak memory so far, in kB, as soon as the window's next frame is on the screen.
inline void ReportNextFrame(QQuickWindow* window)
{
    const auto connection = std::make_shared<QMetaObject::Connection>();
    *connection = QObject::connect(window, &QQuickWindow::frameSwapped, window, [connection] {
        QFile status("/proc/self/status");
        status.open(QFile::ReadOnly);
        std::printf("%s\n", qPrintable(QString(status.readAll()).section("VmHWM:", 1).section("kB", 0, 0).trimmed()));
        std::fflush(stdout);
        QObject::disconnect(*connection);
    });
    window->update();
}
