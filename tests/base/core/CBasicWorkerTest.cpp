#include "base/core/CBasicWorker.h"
#include "support/TestMain.h"

#include <QTest>

#include <atomic>
#include <random>
#include <thread>

namespace {

class Worker : public CBasicWorker
{
public:
    explicit Worker(std::function<int(Worker&)> work) : m_work(std::move(work)) {}
    ~Worker() override { Stop(); }

    using CBasicWorker::IsAwaited;

protected:
    int DoWork() override { return m_work(*this); }

private:
    const std::function<int(Worker&)> m_work;
};

void Sleep(int ms)
{
    std::this_thread::sleep_for(std::chrono::milliseconds(ms));
}

} // namespace

class CBasicWorkerTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void TellsEachStatusInAnObjectOfItsOwn();
    void RunsEveryRequest();
    void WaitersEndALongCycle();
    void OneThreadWaitsAtATime();
    void StopGivesUpAfterItsTime();
    void StartsAgainAfterAStop();
    void PollsWithoutRequests();
    void SurvivesManyThreads();
    void AnotherThreadFindsTheMutexTaken();
};

void CBasicWorkerTest::TellsEachStatusInAnObjectOfItsOwn()
{
    CBasicWorker worker;
    QVector<CWorkerNotificationHolder> told;
    connect(&worker, &CBasicWorker::SendNotification, this,
        [&](const CWorkerNotificationHolder& info) { told.append(info); });
    QCOMPARE(worker.GetStatus(), CWorkerNotificationStatus::NotStarted);
    QVERIFY(worker.WaitUntilIdle());

    worker.Request();
    QTRY_COMPARE(told.size(), 3);
    for (int i = 0; i < 3; ++i) {
        QCOMPARE(told.at(i)->GetType(), CWorkerNotificationStatus::Type);
        QCOMPARE(int(static_cast<CWorkerNotificationStatus*>(told.at(i).get())->GetStatus()), i + 1);
    }
    QTRY_VERIFY(!worker.IsRunning());

    const CWorkerNotificationHolder shared(new CWorkerNotification);
    QCOMPARE(CWorkerNotificationHolder(shared.get()).get(), shared.get());
}

void CBasicWorkerTest::RunsEveryRequest()
{
    // These variables have no lock on purpose: WaitUntilIdle alone must keep the two threads apart.
    int asked = 0;
    int sum = 0;
    Worker worker([&](Worker&) {
        sum += asked;
        return 0;
    });
    constexpr int Rounds = 20000;
    for (int i = 1; i <= Rounds; ++i) {
        QVERIFY(worker.WaitUntilIdle());
        asked = i;
        worker.Request();
    }
    QVERIFY(worker.WaitUntilIdle());
    QCOMPARE(sum, Rounds * (Rounds + 1) / 2);
}

void CBasicWorkerTest::WaitersEndALongCycle()
{
    Worker worker([](Worker& self) {
        while (!self.IsAwaited())
            Sleep(1);
        return 0;
    });
    worker.Request();
    QVERIFY(worker.WaitUntilIdle());
    QCOMPARE(worker.GetStatus(), CWorkerNotificationStatus::CycleEnded);
    worker.Request();
    QVERIFY(worker.Stop());
}

void CBasicWorkerTest::OneThreadWaitsAtATime()
{
    std::atomic<bool> isDone{false};
    std::atomic<bool> hasWaitedForItself{false};
    Worker worker([&](Worker& self) {
        while (!isDone)
            Sleep(1);
        hasWaitedForItself = self.WaitUntilIdle() || self.Stop();
        return 0;
    });
    worker.Request();
    std::thread first([&] { worker.WaitUntilIdle(); });
    while (!worker.IsAwaited())
        Sleep(1);
    const bool hasWaited = worker.WaitUntilIdle();
    isDone = true;
    first.join();
    QVERIFY(!hasWaited);
    QVERIFY(worker.Stop());
    QVERIFY(!hasWaitedForItself);
}

void CBasicWorkerTest::StopGivesUpAfterItsTime()
{
    std::atomic<bool> isDone{false};
    Worker worker([&](Worker&) {
        while (!isDone)
            Sleep(1);
        return 0;
    });
    QVERIFY(worker.Stop());
    worker.Request();
    while (worker.GetStatus() != CWorkerNotificationStatus::CycleRuns)
        Sleep(1);
    QVERIFY(!worker.Stop(20));
    QVERIFY(worker.IsRunning());
    isDone = true;
    QVERIFY(worker.Stop());
    QVERIFY(!worker.IsRunning());
    QCOMPARE(worker.GetStatus(), CWorkerNotificationStatus::LoopEnded);
}

void CBasicWorkerTest::StartsAgainAfterAStop()
{
    int cycles = 0;
    Worker worker([&](Worker&) { return ++cycles, 0; });
    worker.Start();
    QVERIFY(worker.Stop());
    worker.Request();
    QVERIFY(worker.WaitUntilIdle());
    QVERIFY(worker.Stop());
    QCOMPARE(cycles, 0);

    worker.ClearStop();
    worker.Request();
    QVERIFY(worker.WaitUntilIdle());
    QCOMPARE(cycles, 1);
}

void CBasicWorkerTest::PollsWithoutRequests()
{
    std::atomic<int> cycles{0};
    Worker worker([&](Worker&) { return ++cycles, 0; });
    worker.SetPollTime(5);
    worker.Start();
    QTRY_VERIFY(cycles >= 3);
}

void CBasicWorkerTest::SurvivesManyThreads()
{
    for (int round = 0; round < 30; ++round) {
        std::atomic<int> cycles{0};
        std::atomic<int> inside{0};
        std::atomic<bool> haveMet{false};
        Worker worker([&](Worker&) {
            haveMet = haveMet || ++inside > 1;
            ++cycles;
            --inside;
            // Now and then the loop ends by itself.
            return cycles % 7 == 0 ? 1 : 0;
        });
        std::vector<std::thread> clients;
        for (int client = 0; client < 6; ++client) {
            clients.emplace_back([&worker, seed = round * 10 + client] {
                std::minstd_rand random(static_cast<unsigned>(seed + 1));
                for (int i = 0; i < 200; ++i) {
                    switch (random() % 8) {
                    case 0: worker.Stop(); break;
                    case 1: worker.Stop(0); break;
                    case 2: worker.ClearStop(); break;
                    case 3: worker.WaitUntilIdle(); break;
                    case 4: worker.Start(); break;
                    default: worker.Request(); break;
                    }
                }
            });
        }
        for (std::thread& client : clients)
            client.join();

        QVERIFY(!haveMet);
        QVERIFY(worker.Stop());
        worker.ClearStop();
        const int before = cycles;
        worker.Request();
        QVERIFY(worker.WaitUntilIdle());
        QCOMPARE(cycles.load(), before + 1);
        // The worker is left with a request that nobody waits for.
        worker.Request();
    }
}

void CBasicWorkerTest::AnotherThreadFindsTheMutexTaken()
{
    CMutex mutex;
    QVERIFY(mutex.TryLock());
    const CMutexLocker locker(mutex, std::adopt_lock);
    bool isLocked = true;
    bool isGuiThread = true;
    std::thread([&] {
        isLocked = mutex.TryLock() || mutex.TryLockFor(1);
        isGuiThread = CBasicWorker::IsGuiThread();
    }).join();
    QVERIFY(!isLocked);
    QVERIFY(!isGuiThread);
    QVERIFY(CBasicWorker::IsGuiThread());
}

ZN_TEST(CBasicWorkerTest)
#include "CBasicWorkerTest.moc"
