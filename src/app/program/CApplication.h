#pragma once

#include "app/program/CProgramParts.h"
#include "platform/processes/TerminationSignals.h"
#include "platform/secrets/DesktopKeyStore.h"
#include "platform/services/SystemdServices.h"

#include <QApplication>

#include <memory>

class CProgram;

// The program on the real desktop, from its start to its end.
class CApplication : public QApplication
{
    Q_OBJECT
public:
    // Qt keeps referring to argc and argv, so they must outlive the application.
    CApplication(int& argc, char** argv);
    ~CApplication() override;

    // Runs the event loop and closes the hub. Returns the exit code of the process.
    int Run();

    // A close event goes to the windows, each of which may refuse it.
    bool event(QEvent* event) override;

public Q_SLOTS:
    // Runs first in the event loop: shows the window, signs in and loads the agenda.
    void Initialize();

private:
    DesktopKeyStore m_keyStore;
    SystemdServices m_services;
    CProgramParts m_parts{m_keyStore, m_services};
    std::unique_ptr<CProgram> m_program;
    TerminationSignals m_terminationSignals;
};
