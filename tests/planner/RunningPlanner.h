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

// The real program within the test's process, on a sample school of its own and with
// nothing stored yet. Only the desktop's key store and its services are fakes. Needs a
// QApplication; one at a time. A warning that nobody took fails the test at the end, so it
// is made and ended within test functions: before them Qt Test takes the warnings over.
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
    // Has two children at the school.
    static const Account Parents;

    RunningPlanner();
    ~RunningPlanner() override;

    // Opens the window, fills in the sign-in dialog when that comes, and waits until the
    // agenda is shown and nothing is downloaded any more. After End: a new start, with what
    // the last one left.
    bool Start(const Account& account = Teacher, const QStringList& arguments = {});
    // The two halves of that; a test that answers the dialog itself goes on with Program().
    bool OpenWindow(const QStringList& arguments = {});
    bool WaitUntilIdle();
    void FillInLogin(const Account& account);

    // While the action runs, answers each of these dialogs that native code brings up.
    void Answering(const char* dialogFile, const std::function<void()>& answer, const std::function<void()>& action);
    // Confirms the messages that the action waits for, and returns their titles.
    QStringList Confirming(const std::function<void()>& action);
    // As the user closes it: saves, uploads and ends. Returns the messages that it showed.
    QStringList Close();
    // Without a word.
    void End();
    // For tests that share a planner.
    void FailAtWarnings();

    CProgram& Program() const { return *m_program; }
    CAppData& Hub() const;
    CMainWindow& MainWindow() const;
    QQuickWindow* Window() const override;

    // Of last week: on any day of the year the teachers have written about that one.
    static QDate Monday();
    void ShowDate(const QDate& date);
    // Shows the day of the first lesson from Monday on that takes place and is wanted.
    // Scripts know it as `lesson`.
    Zadeve::CHour* ShowLesson(const std::function<bool(Zadeve::CHour&)>& isWanted = {});
    // Where the shown view has it; null when it doesn't.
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
