#include "base/core/CReferenceObject.h"
#include "support/TestMain.h"

#include <QTest>

#include <atomic>
#include <thread>

namespace {

std::atomic<int> alive{0};

class Counted : public CReferenceObject
{
public:
    Counted() { ++alive; }
    ~Counted() override { --alive; }
};

} // namespace

class CReferenceObjectTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void init() { alive = 0; }
    void LastHolderDeletes();
    void StaticObjectsStay();
    void ReleasesFromManyThreadsDeleteOnce();
};

void CReferenceObjectTest::LastHolderDeletes()
{
    CReferencePtr<Counted> second;
    {
        CReferencePtr<Counted> first(new Counted);
        second = first;
        second = second;
        QCOMPARE(first->GetReferenceWord(), 2);
    }
    QCOMPARE(alive.load(), 1);
    second = nullptr;
    QCOMPARE(alive.load(), 0);
}

void CReferenceObjectTest::StaticObjectsStay()
{
    auto* object = new Counted;
    object->MarkStatic();
    QCOMPARE(object->Release(), CReferencer::StaticMarker);
    object->AddRef();
    QCOMPARE(object->Release(), CReferencer::StaticMarker);
    object->AddRef();
    object->ReleaseStatic();
    QCOMPARE(alive.load(), 1);
    QCOMPARE(object->Release(), 0);
    QCOMPARE(alive.load(), 0);
}

void CReferenceObjectTest::ReleasesFromManyThreadsDeleteOnce()
{
    for (int round = 0; round < 200; ++round) {
        CReferencePtr<Counted> object(new Counted);
        std::vector<std::thread> threads;
        for (int i = 0; i < 4; ++i)
            threads.emplace_back([copy = object]() mutable { copy = nullptr; });
        object = nullptr;
        for (std::thread& thread : threads)
            thread.join();
    }
    QCOMPARE(alive.load(), 0);
}

ZN_TEST(CReferenceObjectTest)
#include "CReferenceObjectTest.moc"
