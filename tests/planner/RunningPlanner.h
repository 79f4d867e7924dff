#pragma once

#include "app/hub/CAppData.h"
#include "app/program/CProgramParts.h"
#include "planner/PrivateProfile.h"
#include "planner/Screen.h"
#include "planner/Warnings.h"
#include "support/FakeKeyStore.h"
#include "support/FakeServices.h"
#include "support/SampleSchool.h"

#include <QSize>

class CMainWindow;
class CProgram;

// Runs the real program within the test's process, on a sample school of its own and with nothing stored yet. Only the
// desktop's key store and its services are fakes. It needs a QApplication, and only one may exist at a time. A warning
// that the test didn't take fails the test at the end. Create and destroy the planner within test functions, because Qt
// Test installs its own message handler before it runs them.
class RunningPlanner : public Screen
{
public:
    struct Account
    {
        QString userName;
        QString password;
    };
    static const Account Teacher;
    static const Account Student;
    // This account has two children at the school.
    static const Account Parents;

    RunningPlanner();
    ~RunningPlanner() override;

    // Opens the window, fills in the sign-in dialog if it appears, and waits until the agenda is shown and no download
    // is running. After End, it starts the program again with the data that the last run left.
    bool Start(const Account& account = Teacher, const QStringList& arguments = {});
    // These are the steps of Start, for a test that answers the sign-in dialog itself and goes on with Program().
    bool OpenWindow(const QStringList& arguments = {});
    bool WaitUntilIdle();
    void FillInLogin(const Account& account);

    // Runs the action, and calls `answer` whenever native code shows the dialog of that file meanwhile.
    void Answering(const char* dialogFile, const std::function<void()>& answer, const std::function<void()>& action);
    // Confirms the messages that the action waits for, and returns their titles.
    QStringList Confirming(const std::function<void()>& action);
    // Closes the program as the user does, so that it saves and uploads. Returns the titles of the messages it showed.
    QStringList Close();
    // Destroys the program without the steps and the messages of closing.
    void End();
    // Fails the test if there were warnings. Tests that share a planner call this after each function.
    void FailAtWarnings();

    CProgram& Program() const { return *m_program; }
    CAppData& Hub() const;
    CMainWindow& MainWindow() const;
    QQuickWindow* Window() const override;

    // Returns the Monday of last week, because the sample school has infos for that week on any day of the year.
    static QDate Monday();
    void ShowDate(const QDate& date);
    // Shows the day of the first lesson from Monday() on that takes place and that `isWanted` accepts, and returns that
    // lesson, or null. Scripts know it as `lesson`.
    Zadeve::CHour* ShowLesson(const std::function<bool(Zadeve::CHour&)>& isWanted = {});
    // Returns the item that shows the hour in the current view, or null when there is none.
    QQuickItem* FindHour(const Zadeve::CHour* hour) const;

    Warnings warnings;
    SampleSchool school;
    FakeKeyStore keyStore;
    QSize size{1366, 768};

private:
    PrivateProfile m_profile;
    FakeServices m_services;
    CProgramParts m_parts{keyStore, m_services};
    std::unique_ptr<CProgram> m_program;
};
