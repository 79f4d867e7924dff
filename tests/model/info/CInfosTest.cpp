#include "model/info/CFilteredInfoIterator.h"
#include "model/info/CInfoIterator.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QPointer>
#include <QSignalSpy>
#include <QTest>

using namespace Zadeve;

class CInfosTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { qRegisterMetaType<CInfo*>(); }
    void init()
    {
        agenda = std::make_unique<FakeAgenda>();
        agenda->AddCategory(1, 0, 20);
        agenda->AddCategory(2, 0, 10);
        agenda->AddCategory(3, 0, 10);
        infos = std::make_unique<CInfos>();
    }
    void cleanup()
    {
        infos.reset();
        agenda.reset();
    }

    void OrdersByStartThenCategory()
    {
        CInfo* const first = Insert(1, 8);
        CInfo* const late = Insert(2, 10);
        CInfo* const sequence20 = Insert(1, 9);
        CInfo* const id3 = Insert(3, 9);
        CInfo* const id2 = Insert(2, 9);
        CInfo* const newest = Insert(2, 9);
        CInfo* const unknown = Insert(99, 9);
        QCOMPARE(GetOrder(), (QList<CInfo*>{first, unknown, newest, id2, id3, sequence20, late}));
    }

    void FollowsChangesOfTimes()
    {
        CInfo* const moved = Insert(1, 8);
        CInfo* const other = Insert(1, 9);
        QSignalSpy moves(infos.get(), &CInfos::ItemMoved);

        moved->SetStart(FakeAgenda::At(10));
        QCOMPARE(GetOrder(), (QList<CInfo*>{other, moved}));
        QCOMPARE(moves.size(), 1);

        moved->SetEnd(FakeAgenda::At(12, 0, 2));
        QCOMPARE(infos->GetSeveralDayInfos(), QList<CInfo*>{moved});
        moved->SetStart(FakeAgenda::At(11, 0, 2));
        QVERIFY(infos->GetSeveralDayInfos().isEmpty());
    }

    // Somebody who was typing in the info on another computer keeps it alive.
    void TellsWhenADeletedInfoComesBack()
    {
        CInfo* const held = Insert(1, 9);
        CInfoRow row = held->GetRow();
        held->SetDeleted(true);
        held->SetModified(false);
        QSignalSpy moves(infos.get(), &CInfos::ItemMoved);

        infos->SetMergeMode(true);
        row.text = "typed elsewhere";
        infos->Insert(agenda->MakeInfo(row));
        QVERIFY(!held->IsDeleted());
        QCOMPARE(moves.size(), 1);
    }

    void KeepsAnInfoOnceThatSeveralQueriesFound()
    {
        CInfoRow row = FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9));
        row.end = FakeAgenda::At(9, 0, 1);
        infos->Insert(agenda->MakeInfo(row));
        CInfo* const other = Insert(2, 9);
        CInfo* const kept = infos->Insert(agenda->MakeInfo(row));
        infos->RemoveDuplicates();
        QCOMPARE(GetOrder(), (QList<CInfo*>{other, kept}));
        QCOMPARE(infos->GetSeveralDayInfos(), QList<CInfo*>{kept});
    }

    void ClearTellsOnce()
    {
        QSignalSpy removed(infos.get(), &CInfos::ItemsRemoved);
        infos->Clear();
        QVERIFY(removed.isEmpty());
        const QPointer<CInfo> info = Insert(1, 9);
        infos->Clear();
        QCOMPARE(removed.size(), 1);
        QCOMPARE(infos->GetCount(), 0);
        QVERIFY(info);
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        QVERIFY(!info);
    }

    void IteratorParksAtBothEnds()
    {
        CInfo* const at8 = Insert(1, 8);
        CInfo* const at9 = Insert(1, 9);
        CInfo* const at10 = Insert(1, 10);
        CInfo* const none = nullptr;
        CInfoIterator iterator(infos.get());
        QCOMPARE(iterator.GetNext(), none);

        Jump(iterator, 9);
        QCOMPARE(iterator.GetCurrent(), at9);
        QCOMPARE(iterator.GetPrevious(), at8);
        QCOMPARE(iterator.GetPrevious(), none);
        QCOMPARE(iterator.GetCurrent(), none);
        QCOMPARE(iterator.GetNext(), at8);

        Jump(iterator, 11);
        QCOMPARE(iterator.GetCurrent(), none);
        QCOMPARE(iterator.GetPrevious(), at10);
        QCOMPARE(iterator.GetNext(), none);
        // An info that is added later is found behind the last one.
        CInfo* const at12 = Insert(1, 12);
        QCOMPARE(iterator.GetNext(), at12);

        iterator.JumpToUpperBound(FakeAgenda::At(9).GetQDateTime());
        QCOMPARE(iterator.GetCurrent(), at10);
        infos->Clear();
        QCOMPARE(iterator.GetNext(), none);
        infos.reset();
        QCOMPARE(iterator.GetPrevious(), none);
    }

    void IteratorKeepsItsPlaceWhenAnInfoMoves_data()
    {
        QTest::addColumn<int>("position");
        QTest::addColumn<int>("previous");
        QTest::addColumn<int>("next");
        QTest::newRow("first") << 8 << -1 << 9;
        QTest::newRow("between") << 9 << 8 << 10;
        QTest::newRow("last") << 10 << 9 << 20;
    }
    void IteratorKeepsItsPlaceWhenAnInfoMoves()
    {
        QFETCH(int, position);
        for (int hour : {8, 9, 10})
            Insert(1, hour);
        CInfoIterator back(infos.get());
        CInfoIterator forth(infos.get());
        Jump(back, position);
        Jump(forth, position);
        back.GetCurrent()->SetStart(FakeAgenda::At(20));
        QTEST(HourOf(back.GetPrevious()), "previous");
        QTEST(HourOf(forth.GetNext()), "next");
    }

    void FilteredIteratorFindsWhatCameBehindTheLast()
    {
        Insert(1, 8);
        CFilteredInfoIterator iterator(infos.get());
        Jump(iterator, 9);
        QVERIFY(!iterator.GetCurrent());
        Insert(1, 10);
        QCOMPARE(HourOf(iterator.GetCurrent()), 10);
    }

private:
    CInfo* Insert(int category, int hour)
    {
        return infos->Insert(agenda->MakeInfo(FakeAgenda::MakeInfoRow(category, FakeAgenda::At(hour))));
    }
    static void Jump(CInfoIterator& iterator, int hour)
    {
        iterator.JumpToLowerBound(FakeAgenda::At(hour).GetQDateTime());
    }
    static int HourOf(const CInfo* info) { return info ? info->GetStart().GetTime().hour() : -1; }
    QList<CInfo*> GetOrder() const
    {
        QList<CInfo*> order;
        for (const auto& entry : infos->GetEntries())
            order.append(entry.second);
        return order;
    }

    std::unique_ptr<FakeAgenda> agenda;
    std::unique_ptr<CInfos> infos;
};

ZN_TEST(CInfosTest)

#include "CInfosTest.moc"
