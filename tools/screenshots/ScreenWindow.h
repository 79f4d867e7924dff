#pragma once

#include "Scenes.h"
#include "standins/Hub.h"

#include <QQmlEngine>
#include <QQuickWindow>

#include <memory>

// The main window on a sample school of its own, as the planner would open it.
class ScreenWindow
{
public:
    explicit ScreenWindow(const QSize& size = {1366, 768}, CProperty::Style style = CProperty::S_WHITE,
                          const QString& language = "nl");

    // Null when MainWindow.qml didn't load.
    QQuickWindow* Window() const { return m_window.get(); }
    QObject* Find(const char* property) const { return m_window->property(property).value<QObject*>(); }

    // Runs a script in the scope of the window; a failure is a warning.
    QVariant Run(const QString& script);

    // Runs the lines of a scene one by one, each on what the one before it brought up.
    void Play(const QString& script);

    // Until short timers have fired and everything is laid out and painted, however busy
    // the machine is. Transitions go on.
    void Settle();

    CAppData hub;
    CMainWindow mainWindow;

private:
    // The window goes before the engine, and both before the objects that they show.
    QQmlEngine m_engine;
    std::unique_ptr<QQuickWindow> m_window;
};
