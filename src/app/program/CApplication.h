#pragma once

#include "app/program/CProgramParts.h"

#include <QApplication>

#include <memory>
#include <optional>

class CAppData;
class CMainWindow;
class CWebSynchronizerNotifier;
class QQmlEngine;

// The program from its start to its end. It makes the hub, the screens and the window, in
// this order, and ends them in the other one.
class CApplication : public QApplication
{
    Q_OBJECT
public:
    // Both stay as they are given.
    CApplication(int& argc, char** argv);
    ~CApplication() override;

    CMainWindow* GetMainWindow() const { return m_mainWindow.get(); }

    // A close event goes to the windows, each of which may refuse it.
    bool event(QEvent* event) override;

public Q_SLOTS:
    // The first thing in the event loop: shows the window, signs in and loads the agenda.
    void Initialize();

private:
    bool StartQml();
    // Of the switch -ScaleFactor:, in per cent. The last one counts.
    std::optional<double> GetWantedScaleFactor() const;
    void ApplyScaleFactor();

    const int m_argc;
    char** const m_argv;
    CProgramParts m_parts;
    std::unique_ptr<CWebSynchronizerNotifier> m_notifier;
    std::unique_ptr<QQmlEngine> m_engine;
    std::unique_ptr<CMainWindow> m_mainWindow;
};
