#pragma once

#include "app/ui/CHeldKeys.h"

#include <QObject>

#include <memory>

class CAppData;
class CAppParts;
class CMainWindow;
class CProgramLook;
class CProgramPrinter;
class CWebSynchronizerNotifier;
class QQmlEngine;

// The planner without its application object, so that tests can run it too. It creates the hub, the QML engine and the
// window in this order, and ends them in reverse. Only one may exist at a time. GUI thread.
class CProgram : public QObject
{
    Q_OBJECT
public:
    // The parts must outlive the program. Settings and folders are found by the application's names.
    CProgram(CAppParts& parts, int argc, const char* const* argv);
    ~CProgram() override;

    // Shows the window. False when the screens can't be loaded.
    [[nodiscard]] bool StartQml();
    // Signs in with the stored login, or else asks the user, and then starts to load the agenda.
    void SignInAndLoad();

    CAppData& GetHub() const { return m_hub; }
    // Null before StartQml.
    CMainWindow* GetMainWindow() const { return m_mainWindow.get(); }

private:
    void ApplyScaleFactor(double scaleFactor);

    CHeldKeys m_heldKeys;
    const std::unique_ptr<CWebSynchronizerNotifier> m_notifier;
    CAppData& m_hub;
    std::unique_ptr<QQmlEngine> m_engine;
    std::unique_ptr<CMainWindow> m_mainWindow;
    std::unique_ptr<CProgramLook> m_look;
    std::unique_ptr<CProgramPrinter> m_printer;
};
