#include "app/ui/CMainWindow.h"

#include "app/hub/CAppData.h"
#include "app/hub/CLoginBase.h"
#include "app/ui/CMessageListener.h"
#include "base/core/IsGuiThread.h"
#include "report/output/run/CQPrintView.h"
#include "sync/tables/CWebSynchronizerNotifier.h"

#include <QGuiApplication>
#include <QInputMethod>
#include <QQmlComponent>
#include <QQuickItem>
#include <QScreen>
#include <QSettings>
#include <QTouchEvent>

#include <algorithm>

namespace {

constexpr int resetPressTime = 5000;
const QString geometryKey = QStringLiteral("Geometry");

// A machine-wide setting switches to software rendering where the graphics driver is unreliable.
void ChooseGraphics()
{
    const QSettings machine(QSettings::SystemScope, QCoreApplication::organizationName(),
        QCoreApplication::applicationName());
    if (machine.value(QStringLiteral("UseSoftwareOpengl")).toBool())
        QQuickWindow::setSceneGraphBackend(QSGRendererInterface::Software);
}

bool IsKeptState(int state)
{
    return state == Qt::WindowMaximized || state == Qt::WindowFullScreen;
}

bool FitsOnAScreen(const QRect& geometry)
{
    const QList<QScreen*> screens = QGuiApplication::screens();
    return std::any_of(screens.begin(), screens.end(),
        [&](const QScreen* screen) { return screen->availableGeometry().contains(geometry); });
}

} // namespace

CMainWindow::CMainWindow(CAppData& hub, QQmlEngine& engine) : m_hub(hub)
{
    for (CAction* view : {m_calendar, m_recentInfos, m_day, m_courseView, m_week}) {
        view->SetGroup(&m_checkedView);
        view->SetCheckable(true);
    }
    m_day->SetChecked(true);
    UpdateMenus();
    connect(&hub, &CAppData::LanguageChanged, this, &CMainWindow::TranslateMenus);

    m_resetTimer.setSingleShot(true);
    m_resetTimer.setInterval(resetPressTime);
    connect(&m_resetTimer, &QTimer::timeout, this, &CMainWindow::OfferReset);

    ChooseGraphics();
    LoadScreens(engine);
    hub.SetMainWindow(this);
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, &CMainWindow::FollowApplicationState);
    connect(&hub, &CAppData::StatusChanged, this, [this](int status) {
        if (status == static_cast<int>(CHubStatus::Closing))
            Call("closeDialogs");
    });
}

CMainWindow::~CMainWindow()
{
    m_hub.SetMainWindow(nullptr);
    if (m_window)
        m_window->removeEventFilter(this);
}

void CMainWindow::LoadScreens(QQmlEngine& engine)
{
    QQmlComponent component(&engine, QUrl(QStringLiteral("qrc:/QML/MainWindow.qml")));
    if (!component.isReady())
        qWarning("%s", qPrintable(component.errorString()));
    std::unique_ptr<QObject> root(component.create());
    m_window.reset(qobject_cast<QQuickWindow*>(root.get()));
    if (!m_window) {
        qWarning("Error: Your root item has to be a Window.");
        return;
    }
    root.release();
    m_window->setProperty("mainWindowData", QVariant::fromValue(this));
    m_window->installEventFilter(this);
}

// ---- actions and menus

CAction* CMainWindow::AddAction(const char* text, const char* icon)
{
    auto* const action = new CAction(tr(text), QString::fromLatin1(icon), this);
    m_texts.push_back({action, text});
    return action;
}

CMenu* CMainWindow::AddMenu(const std::vector<CAction*>& actions)
{
    auto* const menu = new CMenu(this);
    for (CAction* action : actions)
        menu->Append(action);
    return menu;
}

void CMainWindow::TranslateMenus()
{
    for (const CActionText& text : m_texts)
        text.action->SetText(tr(text.text));
}

void CMainWindow::UpdateMenus()
{
    Q_ASSERT(IsGuiThread());
    m_studentZadeve->SetVisible(m_hub.MaySeeStudentZadeve());
    m_recentInfos->SetVisible(true);
    m_printMenuAction->SetVisible(m_hub.CanPrint());
    m_week->SetVisible(!m_isSmallScreen);
    m_courseView->SetVisible(!m_isSmallScreen);
    m_downloadExternalTests->SetVisible(m_hub.GetAppLogin().GetUser()->IsTeacher());
}

void CMainWindow::setSmallScreen(bool smallScreen)
{
    if (std::exchange(m_isSmallScreen, smallScreen) != smallScreen)
        UpdateMenus();
}

void CMainWindow::SetDownloadExternalTestsBusy()
{
    m_downloadExternalTests->SetText(tr("Bezig met inlezen van externe opdrachten"));
    m_downloadExternalTests->SetIcon(QStringLiteral("../Images/ExternalTestWaiting"));
    m_downloadExternalTests->SetEnabled(false);
}

void CMainWindow::SetDownloadExternalTestsIdle()
{
    m_downloadExternalTests->SetText(tr("Inlezen van externe opdrachten"));
    m_downloadExternalTests->SetIcon(QStringLiteral("../Images/ExternalTest"));
    m_downloadExternalTests->SetEnabled(true);
}

// ---- calls of the screens

template<class... Arguments> QVariant CMainWindow::Call(const char* function, const Arguments&... arguments)
{
    Q_ASSERT(IsGuiThread());
    QVariant result;
    if (m_window)
        QMetaObject::invokeMethod(m_window.get(), function, Q_RETURN_ARG(QVariant, result),
            Q_ARG(QVariant, QVariant::fromValue(arguments))...);
    return result;
}

bool CMainWindow::AskLogin(Zadeve::CLogin* login)
{
    return Call("askLogin", login).toBool();
}

int CMainWindow::ExecMessage(const QString& title, const QString& text, int buttons)
{
    return m_window ? Call("execMessage", title, text, buttons).toInt() : MessageButton::Cancel;
}

bool CMainWindow::AskToConfirm(const QString& title, const QString& text)
{
    return Call("askToConfirm", title, text).toBool();
}

void CMainWindow::ShowMessage(const QString& title, const QString& text)
{
    Call("showMessage", title, text);
}

void CMainWindow::Announce(const QString& title, const QString& text, int buttons, std::function<void(int)> answered)
{
    Call("announce", title, text, buttons, static_cast<QObject*>(new CMessageListener(std::move(answered), this)));
}

void CMainWindow::ShowWorkingMessage(const QString& text, bool cancelEnabled, CWebSynchronizerNotifier* notifier)
{
    Call("showWorkingMessage", text, static_cast<int>(cancelEnabled), notifier);
}

void CMainWindow::CloseWorkingMessage()
{
    Call("closeWorkingMessage");
}

QDate CMainWindow::GetCurrentDate()
{
    return Call("getCurrentDate").toDate();
}

void CMainWindow::DrawNow()
{
    QEvent request(QEvent::UpdateRequest);
    if (m_window)
        QCoreApplication::sendEvent(m_window.get(), &request);
}

bool CMainWindow::IsIdle()
{
    return !CQPrintView::IsCommandRunning() && !QGuiApplication::modalWindow() && Call("isIdle").toBool();
}

void CMainWindow::EndEditing()
{
    Q_ASSERT(IsGuiThread());
    QGuiApplication::inputMethod()->commit();
    QQuickItem* const editor = m_window ? m_window->activeFocusItem() : nullptr;
    // A field stores its text when it loses the focus, so the focus is taken away for a moment.
    if (editor && editor->flags().testFlag(QQuickItem::ItemAcceptsInputMethod)) {
        editor->setFocus(false);
        editor->forceActiveFocus();
    }
}

// ---- the window

void CMainWindow::Activate()
{
    if (!m_window)
        return;
    m_window->requestActivate();
    m_window->raise();
}

void CMainWindow::Show()
{
    if (!m_window)
        return;
    m_window->show();
    RestoreGeometry();
}

void CMainWindow::StoreGeometry() const
{
    const int state = m_window->windowState();
    QSettings().setValue(geometryKey, IsKeptState(state) ? QVariant(state) : QVariant(m_window->geometry()));
}

void CMainWindow::RestoreGeometry()
{
    const QVariant stored = QSettings().value(geometryKey);
    const QRect geometry = stored.toRect();
    if (geometry.isEmpty()) {
        if (IsKeptState(stored.toInt()))
            m_window->setWindowState(static_cast<Qt::WindowState>(stored.toInt()));
    } else if (FitsOnAScreen(geometry)) {
        m_window->setGeometry(geometry);
    }
}

void CMainWindow::FollowApplicationState(Qt::ApplicationState state)
{
    const bool isLeft = state != Qt::ApplicationActive;
    if (isLeft)
        m_hub.SaveInBackground();
    if (m_hub.GetStatus() == CHubStatus::Loaded)
        m_hub.DisableAutoSynchronise(isLeft);
}

bool CMainWindow::CloseAgenda()
{
    if (!m_hub.ConfirmClose())
        return false;
    StoreGeometry();
    m_hub.PrepareForClose(true);
    return true;
}

void CMainWindow::endPresses()
{
    if (m_touchDevice) {
        QTouchEvent cancel(QEvent::TouchCancel, m_touchDevice);
        QCoreApplication::sendEvent(m_window.get(), &cancel);
    }
    // A list goes on waiting for the end of a press on one of its rows, unless another item takes that press over.
    m_window->contentItem()->grabMouse();
    m_window->contentItem()->ungrabMouse();
}

void CMainWindow::OfferReset()
{
    endPresses();
    Q_EMIT resetActionRequested();
}

void CMainWindow::AddFinger(const QTouchEvent& press)
{
    // Qt makes a mouse only of the first finger, so one that holds the screen would keep the other hand from clicking.
    // An open dialog knows the fingers beside it itself.
    if (m_press.IsBesideRestingFingers(press) && !m_window->property("dialogOpen").toBool())
        endPresses();
    m_press.Begin(press);
}

bool CMainWindow::eventFilter(QObject* watched, QEvent* event)
{
    switch (event->type()) {
    case QEvent::TouchBegin: m_touchDevice = static_cast<QTouchEvent*>(event)->device(); [[fallthrough]];
    case QEvent::MouseButtonPress:
        m_press.Begin(*static_cast<QInputEvent*>(event));
        // A print command takes input only so that it can be cancelled.
        if (!CQPrintView::IsCommandRunning() && !m_press.IsDisturbed(*static_cast<QInputEvent*>(event)))
            m_resetTimer.start();
        break;
    case QEvent::TouchUpdate:
        if (static_cast<QTouchEvent*>(event)->touchPointStates() & Qt::TouchPointPressed)
            AddFinger(*static_cast<QTouchEvent*>(event));
        [[fallthrough]];
    case QEvent::MouseMove:
        if (m_press.IsDisturbed(*static_cast<QInputEvent*>(event)))
            m_resetTimer.stop();
        break;
    case QEvent::TouchCancel:
        // The fingers are still down when it comes from endPresses.
        if (!event->spontaneous())
            break;
        [[fallthrough]];
    case QEvent::TouchEnd:
        // Qt takes the finger for a mouse that still hovers there, so a tool tip would stay and cover what lies below.
        QCoreApplication::postEvent(m_window.get(), new QEvent(QEvent::Leave));
        [[fallthrough]];
    case QEvent::MouseButtonRelease: m_resetTimer.stop(); break;
    case QEvent::Close:
        if (CloseAgenda())
            break;
        event->ignore();
        return true;
    default: break;
    }
    return QObject::eventFilter(watched, event);
}
