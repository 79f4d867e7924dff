// The baseline for StartBench.cpp: an empty window that loads the same QML modules as the planner's screens.

#include "ReportFrame.h"

#include <QApplication>
#include <QQmlApplicationEngine>

int main(int argc, char** argv)
{
    QApplication application(argc, argv);
    QQmlApplicationEngine engine;
    engine.loadData(
        "import QtQuick 2.15; import QtQuick.Window 2.15; import QtQuick.Layouts 1.15; import QtQuick.Controls 2.15;"
        "ApplicationWindow { visible: true; width: 1366; height: 768 }");
    auto* const window = qobject_cast<QQuickWindow*>(engine.rootObjects().value(0));
    if (!window)
        return 1;
    ReportNextFrame(window);
    QObject::connect(window, &QQuickWindow::frameSwapped, &application, &QApplication::quit);
    return QApplication::exec();
}
