#include "planner/RunningPlanner.h"

#include "app/program/CProgram.h"
#include "app/ui/CMainWindow.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"

#include <QCloseEvent>
#include <QQuickItem>
#include <QTest>
#include <QTimer>

using namespace Zadeve;

namespace {

QQuickItem* FindHourBelow(QQuickItem* item, const CHour* hour)
{
    if (!item->isVisible())
        return nullptr;
    if (item->property("hour").value<QObject*>() == hour)
        return item;
    const QList<QQuickItem*> children = item->childItems();
    for (QQuickItem* child : children) {
        if (QQuickItem* found = FindHourBelow(child, hour))
            return found;
    }
    return nullptr;
}

} // namespace

const RunningPlanner::Account RunningPlanner::Teacher{"leerkracht", "krijtbord"};
const RunningPlanner::Account RunningPlanner::Student{"leerling", "boekentas"};
const RunningPlanner::Account RunningPlanner::Parents{"ouders", "Zoë & Lars: 100% =;"};

RunningPlanner::RunningPlanner()
{
    if (!school.Start())
        qWarning("The sample school doesn't start");
}

RunningPlanner::~RunningPlanner()
{
    End();
    FailAtWarnings();
}

void RunningPlanner::FailAtWarnings()
{
    const QString left = warnings.Take();
    QVERIFY2(left.isEmpty(), qPrintable(left));
}

bool RunningPlanner::Start(const Account& account, const QStringList& arguments)
{
    if (!OpenWindow(arguments))
        return false;
    bool wasAsked = false;
    const auto answer = [&] {
        if (std::exchange(wasAsked, true))
            Press(Qt::Key_Escape);
        else
            FillInLogin(account);
    };
    Answering("PasswordDialog.qml", answer, [this] { m_program->SignInAndLoad(); });
    return Hub().IsLoggedIn() && WaitUntilIdle();
}

bool RunningPlanner::OpenWindow(const QStringList& arguments)
{
    QByteArrayList texts{"Zadeve"};
    for (const QString& argument : arguments)
        texts.append(argument.toLocal8Bit());
    std::vector<const char*> argv;
    for (const QByteArray& text : qAsConst(texts))
        argv.push_back(text.constData());
    m_program = std::make_unique<CProgram>(m_parts, texts.size(), argv.data());
    if (!m_program->StartQml())
        return false;
    if (size.isValid())
        Window()->resize(size);
    Window()->requestActivate();
    // A window that isn't active has no item that gets the keys.
    return WaitFor([this] { return Window()->isExposed() && Window()->isActive(); });
}

void RunningPlanner::FillInLogin(const Account& account)
{
    // After a refusal the dialog asks for the password alone.
    if (!Shows("demo")) {
        Type("demo");
        Press(Qt::Key_Tab);
        Type(account.userName);
        Press(Qt::Key_Tab);
    }
    Type(account.password);
    Press(Qt::Key_Return);
}

bool RunningPlanner::WaitUntilIdle()
{
    const auto isReady = [this] { return Hub().GetStatus() == CHubStatus::Loaded && Hub().IsUserDataReady(); };
    // Showing the downloaded data can start another download, hence the loop.
    do {
        if (!WaitFor(isReady) || !Hub().RunOnWorker([] {}))
            return false;
        Settle();
    } while (!isReady() || Run("workingMessage.inUse").toBool());
    return true;
}

void RunningPlanner::Answering(const char* dialogFile, const std::function<void()>& answer,
    const std::function<void()>& action)
{
    QTimer look;
    look.callOnTimeout([&] {
        if (Run(QString("messages.inUse && messages.shows('%1')").arg(dialogFile)).toBool())
            answer();
    });
    look.start(5);
    action();
}

QStringList RunningPlanner::Confirming(const std::function<void()>& action)
{
    QStringList titles;
    const auto confirm = [&] {
        titles.append(Texts().value(0));
        // News leaves it to the user to go to a button.
        if (Run("activeFocusItem && activeFocusItem.text === undefined").toBool())
            Press(Qt::Key_Tab);
        Press(Qt::Key_Return);
    };
    Answering("MessageBox.qml", confirm, action);
    return titles;
}

QStringList RunningPlanner::Close()
{
    const QStringList titles = Confirming([this] {
        QCloseEvent event;
        QCoreApplication::sendEvent(Window(), &event);
    });
    End();
    return titles;
}

void RunningPlanner::End()
{
    m_program.reset();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

CAppData& RunningPlanner::Hub() const
{
    return m_program->GetHub();
}
CMainWindow& RunningPlanner::MainWindow() const
{
    return *m_program->GetMainWindow();
}
QQuickWindow* RunningPlanner::Window() const
{
    return m_program ? MainWindow().GetWindow() : nullptr;
}

QDate RunningPlanner::Monday()
{
    const QDate today = QDate::currentDate();
    return today.addDays(Qt::Monday - today.dayOfWeek() - 7);
}

void RunningPlanner::ShowDate(const QDate& date)
{
    Run(QString("calendar.setDate(new Date(%1, %2, %3))").arg(date.year()).arg(date.month() - 1).arg(date.day()));
    Settle();
    WaitUntilIdle();
}

CHour* RunningPlanner::ShowLesson(const std::function<bool(CHour&)>& isWanted)
{
    for (QDate date = Monday(); date <= Monday().addDays(20); date = date.addDays(1)) {
        ShowDate(date);
        for (CHour* hour : Hub().GetDay(date)->GetHours()->GetHours()) {
            if (hour->GetCourseHour() && hour->GetCourse() && !hour->HasError() && (!isWanted || isWanted(*hour))) {
                Name("lesson", hour);
                return hour;
            }
        }
    }
    qWarning("There is no such lesson");
    return nullptr;
}

QQuickItem* RunningPlanner::FindHour(const CHour* hour) const
{
    return FindHourBelow(Window()->contentItem(), hour);
}
