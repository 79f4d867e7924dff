#include "app/hub/CHubState.h"
#include "app/hub/CUserMessages.h"
#include "app/hub/support/HubFixture.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QKeyEvent>
#include <QTest>

#include <chrono>
#include <future>

namespace {

// A base class, since CUserMessages needs the state when it is made.
struct StateOfHub
{
    CHubState state;
};

struct Messages : StateOfHub, CUserMessages
{
    Messages() : CUserMessages(state) { SetWindow(&window); }

    EventLog log;
    FakeWindow window{log};
};

void PressAnyKey()
{
    QObject focused;
    QKeyEvent key(QEvent::KeyPress, Qt::Key_Space, Qt::NoModifier);
    QCoreApplication::sendEvent(&focused, &key);
}

void TurnTheWheel()
{
    QObject list;
    QWheelEvent turn({}, {}, {}, {0, -120}, {}, {}, Qt::NoScrollPhase, false);
    QCoreApplication::sendEvent(&list, &turn);
}

} // namespace

// Messages neither hold up a thread for ever nor interrupt the user.
class UserMessagesTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void ACancelledQuestionLetsItsThreadGoOn();
    void NobodyIsAskedWhileClosing();
    void NewsWaitsForAPause();
    void NewsCanBeTakenBack();
};

void UserMessagesTest::ACancelledQuestionLetsItsThreadGoOn()
{
    Messages messages;
    // The user closes the window instead of answering.
    messages.window.answer = [&] {
        messages.CancelQuestions();
        return MessageButton::Yes;
    };
    std::future<int> answer =
        std::async(std::launch::async, [&] { return messages.ExecMessage("Vraag", {}, MessageButton::Yes); });
    QTRY_COMPARE(answer.wait_for(std::chrono::seconds(0)), std::future_status::ready);
    QCOMPARE(answer.get(), MessageButton::Cancel);
}

// The GUI thread handles no event here, as when it has left its event loop.
void UserMessagesTest::NobodyIsAskedWhileClosing()
{
    Messages messages;
    QVERIFY(messages.state.SetClosing());
    std::future<int> answer =
        std::async(std::launch::async, [&] { return messages.ExecMessage("Vraag", {}, MessageButton::Ok); });
    const std::future_status status = answer.wait_for(std::chrono::seconds(30));
    QCoreApplication::processEvents();
    QCOMPARE(status, std::future_status::ready);
    QCOMPARE(answer.get(), MessageButton::Cancel);
}

void UserMessagesTest::NewsWaitsForAPause()
{
    Messages messages;
    PressAnyKey();
    messages.Announce("Nieuws", {});
    QTest::qWait(500);
    TurnTheWheel();
    QElapsedTimer sinceLastInput;
    sinceLastInput.start();
    QTRY_COMPARE(messages.log.Count("news Nieuws"), 1);
    QVERIFY(sinceLastInput.elapsed() >= 1990);

    messages.Announce("Meer nieuws", {});
    QCOMPARE(messages.log.Count("news Meer nieuws"), 1);
}

void UserMessagesTest::NewsCanBeTakenBack()
{
    Messages messages;
    PressAnyKey();
    int answer = 0;
    messages.Announce("Achterhaald", {});
    messages.Announce("Vraag", {}, MessageButton::Yes, [&](int button) { answer = button; });
    messages.Withdraw("Achterhaald");
    messages.CancelQuestions();
    QCOMPARE(answer, MessageButton::Cancel);
    QTest::qWait(2100);
    QCOMPARE(messages.log.Take(), QStringList());
}

ZN_TEST(UserMessagesTest)
#include "UserMessagesTest.moc"
