#pragma once

#include <QObject>

#include <memory>

class CAppData;
class CAppParts;
class CMainWindow;
class CProgramLook;
class CProgramPrinter;
class CWebSynchronizerNotifier;
class QQmlEngine;

// The planner within an application object that somebody else made: the hub, the screens
// and the window, made in this order and ended in the other one. One at a time; GUI thread.
class CProgram : public QObject
{
    Q_OBJECT
public:
    // The parts outlive it. Settings and folders go by the application's names.
    CProgram(CAppParts& parts, int argc, const char* const* argv);
    ~CProgram() override;

    // Shows the window. False when the screens can't be loaded.
    [[nodiscard]] bool StartQml();
    // With the stored login, or else as long as the user tries; then the agenda loads.
    void SignInAndLoad();

    CAppData& GetHub() const { return m_hub; }
    // Null before StartQml.
    CMainWindow* GetMainWindow() const { return m_mainWindow.get(); }

private:
    void ApplyScaleFactor(double scaleFactor);

    const std::unique_ptr<CWebSynchronizerNotifier> m_notifier;
    CAppData& m_hub;
    std::unique_ptr<QQmlEngine> m_engine;
    std::unique_ptr<CMainWindow> m_mainWindow;
    std::unique_ptr<CProgramLook> m_look;
    std::unique_ptr<CProgramPrinter> m_printer;
};
