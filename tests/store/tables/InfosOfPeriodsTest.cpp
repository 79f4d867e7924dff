#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/info/CInfos.h"
#include "store/support/StoreAgenda.h"
#include "store/tables/CInfoCategoryLite.h"
#include "store/tables/CInfoLite.h"
#include "support/TestMain.h"

#include <QPointer>
#include <QSignalSpy>

using namespace Zadeve;

// How an agenda reads its infos: one after the other, for the periods in which the teacher's courses stay the same.
class InfosOfPeriodsTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { qRegisterMetaType<CInfo*>(); }
    void init()
    {
        m_agenda = std::make_unique<StoreAgenda>("monday.sql");
        m_agenda->Run("DELETE FROM Course;");
        CInfoCategoryLite().LoadAll(m_agenda->data.GetInfoCategories());
    }
    void cleanup() { m_agenda.reset(); }

    // An info that reaches into two periods is there once, also when it was deleted
    // here and not yet saved.
    void ReadsInfosPeriodByPeriod()
    {
        AddPeriods();
        CInfoRow trip = FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9, 0, -1));
        trip.end = FakeAgenda::At(17);
        Store(trip);
        GetUserData().LoadInfosAt(FakeAgenda::At(0, 0, -1), false);
        QCOMPARE(GetCount(), 1);
        GetUserData().GetInfos()->GetEntries().begin()->second->SetDeleted(true);
        GetUserData().LoadInfosAt(FakeAgenda::At(0), false);
        QCOMPARE(GetCount(), 1);
        QVERIFY(GetUserData().GetInfos()->GetEntries().begin()->second->IsDeleted());
    }

    void ReadsTheGapBetweenTwoPeriods()
    {
        AddPeriods();
        for (int day : {-1, 0, 7, 14})
            Store(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9, 0, day)));
        GetUserData().LoadInfosAt(FakeAgenda::At(0, 0, -1), false);
        QCOMPARE(GetCount(), 1);
        GetUserData().LoadInfosAt(FakeAgenda::At(0, 0, 14), false);
        QCOMPARE(GetCount(), 4);
    }

    void ReloadBringsWhatWasDownloaded()
    {
        CDay& day = *GetUserData().GetDay(FakeAgenda::At(0));
        CDay& friday = *GetUserData().GetDay(FakeAgenda::At(0, 0, 4));
        QCOMPARE(day.GetHours()->rowCount(), 0);
        for (int weekday : {0, 4})
            Store(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9, 0, weekday)));
        GetUserData().ReloadDays(QDate(2024, 10, 7), QDate(2024, 10, 11));
        QCOMPARE(day.GetHours()->rowCount(), 1);
        QCOMPARE(friday.GetHours()->rowCount(), 1);
    }

    void ReadMoreGoesOnToTheEndOfTheSchoolYear()
    {
        using Answer = CMoreInfoProvider::Answer;
        QCOMPARE(GetUserData().ReadMore(), Answer::Nothing);
        const QDate today = QDate::currentDate();
        const QDate end(today.month() <= 7 ? today.year() : today.year() + 1, 7, 31);
        AddCourse(30, today.addDays(-30), end.addDays(-10));
        AddCourse(31, end.addDays(-9), end);
        Store(FakeAgenda::MakeInfoRow(1, COleDateTime(end.addDays(-1))));

        GetUserData().LoadInfosAt(COleDateTime(end.addDays(-10)), false);
        QCOMPARE(GetCount(), 0);
        QCOMPARE(GetUserData().ReadMore(), Answer::Last);
        QCOMPARE(GetCount(), 1);
        QCOMPARE(GetUserData().ReadMore(), Answer::Nothing);
    }

    void ClearDropsDaysAndInfos()
    {
        Store(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9)));
        const QPointer<CDay> day = GetUserData().GetDay(FakeAgenda::At(0));
        const QPointer<CHour> hour = day->GetHours()->GetHours().first();
        GetUserData().Clear(true);
        QCOMPARE(GetCount(), 0);
        // Dropped objects can still be read until the event loop runs.
        QCOMPARE(hour->GetInfos().size(), 1);
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        QVERIFY(!day && !hour);
        QCOMPARE(GetUserData().GetDay(FakeAgenda::At(0))->GetHours()->rowCount(), 1);
    }

    // An info is matched by its global id, even when its start has changed.
    void ReadingAnewUpdatesWhatTheUserLeftAlone()
    {
        for (int i = 0; i < 2; ++i)
            Store(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9)));
        GetUserData().GetDay(FakeAgenda::At(0));
        CInfos& infos = *GetUserData().GetInfos();
        CInfo* const held = infos.GetEntries().begin()->second;
        CInfo* const edited = std::next(infos.GetEntries().begin())->second;
        edited->SetText("typed");
        QSignalSpy added(&infos, &CInfos::ItemAdded);

        for (const CInfo* info : {held, edited}) {
            CInfoRow row = info->GetRow();
            row.text = "from the school";
            row.start = FakeAgenda::At(7);
            row.changedMode = ChangedMode::Sent;
            Store(row);
        }
        GetUserData().ReloadDay(FakeAgenda::At(0));
        QVERIFY(added.isEmpty());
        QCOMPARE(held->GetText(), QString("from the school"));
        QVERIFY(!held->IsModified());
        QCOMPARE(edited->GetText(), QString("typed"));
        QVERIFY(edited->IsModified());
        QCOMPARE(GetCount(), 2);
        QCOMPARE(infos.LowerBound(FakeAgenda::At(7))->second, held);
        QCOMPARE(infos.LowerBound(FakeAgenda::At(8))->second, edited);
    }

private:
    CUserData& GetUserData() { return m_agenda->data.userData; }
    int GetCount() { return GetUserData().GetInfos()->GetCount(); }
    static void Store(const CInfoRow& row) { QVERIFY(CInfoLite().WriteRow(row)); }
    void AddCourse(int id, const QDate& from, const QDate& to)
    {
        m_agenda->Run(QString("INSERT INTO Course (ID, Teacher, ValidFrom, ValidTo) VALUES (%1, 7, '%2', '%3');")
                          .arg(QString::number(id), from.toString(Qt::ISODate), to.toString(Qt::ISODate)));
    }
    // Adds a course list for each week from the current date on, and for the week before.
    void AddPeriods()
    {
        const QDate monday(2024, 10, 7);
        for (int week = -1; week < 4; ++week)
            AddCourse(30 + week, monday.addDays(7 * week), monday.addDays(7 * week + 6));
    }

    std::unique_ptr<StoreAgenda> m_agenda;
};

ZN_TEST(InfosOfPeriodsTest)

#include "InfosOfPeriodsTest.moc"
