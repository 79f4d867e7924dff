#pragma once

#include "app/hub/CMainWindowBase.h"
#include "app/ui/CAction.h"
#include "app/ui/CMenu.h"
#include "app/ui/CPress.h"

#include <QDate>
#include <QQuickWindow>
#include <QTimer>
#include <QVariant>

#include <memory>
#include <vector>

class CAppData;
class QQmlEngine;
class QTouchDevice;
class QTouchEvent;

// The C++ side of the window that holds all screens. It loads them and owns the actions and menus that they show. C++
// code reaches the screens through it: it calls the functions of MainWindow.qml by name. GUI thread.
class CMainWindow : public QObject, public CMainWindowBase
{
    Q_OBJECT
    Q_PROPERTY(CMenu* toolBar MEMBER m_toolBar CONSTANT)
    Q_PROPERTY(CMenu* exitMenu MEMBER m_exitMenu CONSTANT)
    Q_PROPERTY(CMenu* printMenu MEMBER m_printMenu CONSTANT)
    Q_PROPERTY(CAction* exitLogout MEMBER m_exitLogout CONSTANT)
    Q_PROPERTY(CAction* exit MEMBER m_exit CONSTANT)
    Q_PROPERTY(CAction* logout MEMBER m_logout CONSTANT)
    Q_PROPERTY(CAction* studentZadeve MEMBER m_studentZadeve CONSTANT)
    Q_PROPERTY(CAction* calendar MEMBER m_calendar CONSTANT)
    Q_PROPERTY(CAction* recentInfos MEMBER m_recentInfos CONSTANT)
    Q_PROPERTY(CAction* day MEMBER m_day CONSTANT)
    Q_PROPERTY(CAction* courseView MEMBER m_courseView CONSTANT)
    Q_PROPERTY(CAction* week MEMBER m_week CONSTANT)
    Q_PROPERTY(CAction* today MEMBER m_today CONSTANT)
    Q_PROPERTY(CAction* configuration MEMBER m_configuration CONSTANT)
    Q_PROPERTY(CAction* printMenuAction MEMBER m_printMenuAction CONSTANT)
    Q_PROPERTY(CAction* print MEMBER m_print CONSTANT)
    Q_PROPERTY(CAction* printPreview MEMBER m_printPreview CONSTANT)
    Q_PROPERTY(CAction* printPDF MEMBER m_printPDF CONSTANT)
    Q_PROPERTY(CAction* downloadExternalTests MEMBER m_downloadExternalTests CONSTANT)
public:
    // The hub and the engine must outlive the window. The engine must already know the hub as "appData".
    CMainWindow(CAppData& hub, QQmlEngine& engine);
    ~CMainWindow() override;

    // False when the screens couldn't be loaded; then there is nothing to see.
    bool HasWindow() const { return m_window != nullptr; }
    QQuickWindow* GetWindow() const { return m_window.get(); }
    // Shows the window with the size and place that it had the last time.
    void Show();

    bool AskLogin(Zadeve::CLogin* login) override;
    int ExecMessage(const QString& title, const QString& text, int buttons) override;
    bool AskToConfirm(const QString& title, const QString& text) override;
    void ShowMessage(const QString& title, const QString& text) override;
    void Announce(const QString& title, const QString& text, int buttons, std::function<void(int)> answered) override;
    void ShowWorkingMessage(const QString& text, bool cancelEnabled, CWebSynchronizerNotifier* notifier) override;
    void CloseWorkingMessage() override;
    void Activate() override;
    void UpdateMenus() override;
    void SetDownloadExternalTestsBusy() override;
    void SetDownloadExternalTestsIdle() override;
    void DrawNow() override;
    bool IsIdle() override;
    void EndEditing() override;

    // Returns the date that the calendar shows.
    QDate GetCurrentDate();
    void NextDay() { Call("nextDay"); }
    void ShowZadeve() { Call("showZadeve"); }

    // The screens tell when there is only room for one panel.
    Q_INVOKABLE void setSmallScreen(bool smallScreen);
    // True when the last press was the second half of a double click or a double tap.
    Q_INVOKABLE bool isSecondHalf() const { return m_press.IsSecondHalf(); }
    // Ends every press of mouse, pen and fingers, so that letting go clicks nothing and moving on drags nothing.
    Q_INVOKABLE void endPresses();

    bool eventFilter(QObject* watched, QEvent* event) override;

public Q_SLOTS:
    void TranslateMenus();

Q_SIGNALS:
    // Emitted when the user cancels a working message.
    void WorkingMessageCancelRequested();
    // Emitted after a press that rests for five seconds anywhere in the window, which offers the factory reset.
    void resetActionRequested();

private:
    // An action with its untranslated text, kept for when the language changes.
    struct CActionText
    {
        CAction* action;
        const char* text;
    };

    CAction* AddAction(const char* text, const char* icon = "");
    CMenu* AddMenu(const std::vector<CAction*>& actions);
    void LoadScreens(QQmlEngine& engine);
    template<class... Arguments> QVariant Call(const char* function, const Arguments&... arguments);
    void StoreGeometry() const;
    void RestoreGeometry();
    void FollowApplicationState(Qt::ApplicationState state);
    // False when the window stays open.
    bool CloseAgenda();
    void OfferReset();
    // A further finger has come down.
    void AddFinger(const QTouchEvent& press);

    CAppData& m_hub;
    std::vector<CActionText> m_texts;

    CAction* m_exitLogout = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Afsluiten/Uitloggen"), "../Images/Quit");
    CAction* m_exit = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Afsluiten"));
    CAction* m_logout = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Uitloggen"));
    CAction* m_studentZadeve = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Kies agenda..."), "../Images/StudentZadeve");
    CAction* m_calendar = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Kalender"), "../Images/Calendar");
    CAction* m_recentInfos = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Overzicht"), "../Images/RecentInfos");
    CAction* m_day = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Dag"), "../Images/Day");
    CAction* m_courseView = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Cursus"), "../Images/CourseView");
    CAction* m_week = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Week"), "../Images/Week");
    CAction* m_today = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Vandaag"), "../Images/Today");
    CAction* m_configuration = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Instellingen"), "../Images/Configuration");
    CAction* m_printMenuAction = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Afdrukken"), "../Images/Print");
    CAction* m_print = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Afdrukken"));
    CAction* m_printPreview = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Afdrukvoorbeeld"));
    CAction* m_printPDF = AddAction(QT_TRANSLATE_NOOP("CMainWindow", "PDF"));
    CAction* m_downloadExternalTests =
        AddAction(QT_TRANSLATE_NOOP("CMainWindow", "Inlezen van externe opdrachten"), "../Images/ExternalTest");

    CMenu* m_toolBar = AddMenu({m_studentZadeve, m_calendar, m_recentInfos, m_day, m_courseView, m_week, m_today,
        m_configuration, m_printMenuAction, m_downloadExternalTests, m_exitLogout});
    CMenu* m_exitMenu = AddMenu({m_exit, m_logout});
    CMenu* m_printMenu = AddMenu({m_print, m_printPreview, m_printPDF});

    // The action of the view that is shown.
    CAction* m_checkedView = nullptr;
    CPress m_press;
    QTimer m_resetTimer;
    // The screen that the last touch came from; null before the first. Qt owns it.
    QTouchDevice* m_touchDevice = nullptr;
    bool m_isSmallScreen = false;
    std::unique_ptr<QQuickWindow> m_window;
};
