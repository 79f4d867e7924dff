#include "model/info/CInfoUser.h"
#include "model/people/CStudent.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QMetaMethod>
#include <QSignalSpy>
#include <QTest>

using namespace Zadeve;

class CInfoTableTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        agenda = std::make_unique<FakeAgenda>();
        agenda->AddCategory(1);
        info = agenda->MakeInfo(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(9)));
    }
    void cleanup()
    {
        info.reset();
        agenda.reset();
    }

    void OnlyAChangeMarks()
    {
        info->SetText(info->GetText());
        info->SetStart(info->GetStart());
        info->SetOverrideFrom(info->GetStart());
        info->SetDeleted(false);
        QVERIFY(!info->IsModified());
        info->SetText("Chapter 4");
        QVERIFY(info->IsModified());
        QCOMPARE(info->GetRow().changedMode, ChangedMode::Changed);
    }

    void OverrideFollowsTheStart()
    {
        QSignalSpy changed(info.get(), &CInfo::OverrideFromChanged);
        info->SetOverrideFrom(FakeAgenda::At(7));
        info->SetOverrideFrom(info->GetStart());
        QVERIFY(info->GetRow().overrideFrom.IsNull());
        info->SetStart(FakeAgenda::At(10));
        QCOMPARE(info->GetOverrideFrom(), FakeAgenda::At(10));
        QCOMPARE(changed.size(), 3);
    }

    void LinksWebAddresses_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("resource");
        QTest::addColumn<QString>("html");
        const QString link = "<a href=\"%1\" target=\"_blank\" onclick=\"event.stopPropagation();\">%2</a>";
        QTest::newRow("plain") << "a < b\nc"
                               << ""
                               << "a &lt; b<br/>c";
        QTest::newRow("address") << "see https://a.example/x?y=1&z=2 now"
                                 << ""
                                 << "see " + link.arg("https://a.example/x?y=1&amp;z=2", "a.example") + " now";
        QTest::newRow("resource") << "film & book"
                                  << "https://a.example/%2\"onclick=\""
                                  << "<a href=\"https://a.example/%2&quot;onclick=&quot;\" target=\"_blank\" "
                                     "onclick=\"event.stopPropagation();\">film &amp; book</a>";
    }
    void LinksWebAddresses()
    {
        QFETCH(QString, text);
        QFETCH(QString, resource);
        info->SetText(text);
        info->SetResource(resource);
        QTEST(info->GetTextHTML(), "html");
        QCOMPARE(info->HasHTML(), info->GetTextHTML().contains("<a "));
    }

    void GetsSeveralTargets()
    {
        info->SetTarget({UserType::Student, 1, NoID});
        info->SetModified(false);
        info->AddTarget(UserType::Student, 2);
        QCOMPARE(info->GetRow().target.type, UserType::SeveralTargets);
        QCOMPARE(info->GetTarget()->type, UserType::SeveralTargets);
        QVERIFY(info->IsModified());
        QVERIFY(info->HasTarget(UserType::Student, 1) && info->HasTarget(UserType::Student, 2));
        QCOMPARE(info->GetLinks()->size(), 2u);

        info->RemoveTarget(UserType::Student, 1);
        QVERIFY(!info->HasTarget(UserType::Student, 1));
        // The removed link stays, marked as modified, so that its removal is uploaded.
        QVERIFY(info->GetLinks()->front().IsModified() && !info->GetLinks()->front().IsLive());
        info->RemoveTarget(UserType::Student, 2);
        QVERIFY(info->GetRow().target.IsNull());
    }

    void ReadsItsLinksWhenAsked()
    {
        AddStudent(1, "Ann");
        AddStudent(2, "Bo");
        info->RawRow().target = {UserType::SeveralTargets, 0, NoID};
        StoreLink(1);
        StoreLink(2);
        QCOMPARE(info->GetTargetNames(), QString("Ann Peeters, Bo Peeters"));
    }

    void CopyIsSilentWhenNothingChanged()
    {
        info->SetOverrideTo(FakeAgenda::At(12));
        info->SetModified(false);
        CInfoRow row = info->GetRow();
        row.changedMode = ChangedMode::Sent;
        const int signalsBefore = CountSignals([&] { info->CopyFrom(agenda->MakeInfo(row).get()); });
        QCOMPARE(signalsBefore, 0);
        QCOMPARE(info->GetRow().changedMode, ChangedMode::Sent);

        row.start = FakeAgenda::At(8);
        row.overrideTo = {};
        row.opdracht = 5;
        // Three signals are expected: for the start, for the override that follows the start, and for the other
        // override.
        QCOMPARE(CountSignals([&] { info->CopyFrom(agenda->MakeInfo(row).get()); }), 3);
        QVERIFY(!info->IsModified());
        // The next edit uploads the whole row, so it must not bring back the former assignment.
        QCOMPARE(info->GetRow().opdracht, 5);
    }

    // If the new targets weren't taken over, the next edit would upload the old ones again.
    void CopyTakesNewTargetsUnlessTheUserChangedThem()
    {
        info->RawRow().target = {UserType::SeveralTargets, 0, NoID};
        StoreLink(1);
        QVERIFY(info->HasTarget(UserType::Student, 1));
        StoreLink(2);
        info->CopyFrom(agenda->MakeInfo(info->GetRow()).get());
        QVERIFY(info->HasTarget(UserType::Student, 2));
        QVERIFY(!info->IsModified());

        info->AddTarget(UserType::Student, 3);
        CInfoRow row = info->GetRow();
        row.target = {UserType::Student, 1, NoID};
        info->CopyFrom(agenda->MakeInfo(row).get());
        QVERIFY(info->HasTarget(UserType::Student, 3));
    }

    void CopiesTargetsToAnotherInfo()
    {
        const std::unique_ptr<CInfo> copy = agenda->MakeInfo(FakeAgenda::MakeInfoRow(1, FakeAgenda::At(10)));
        info->AddTarget(UserType::Student, 1);
        info->AddTarget(UserType::Student, 2);
        info->RemoveTarget(UserType::Student, 1);
        copy->CopyTargetsFrom(info.get());
        QVERIFY(copy->HasTarget(UserType::Student, 2));
        QCOMPARE(copy->GetLinks()->size(), 1u);
    }

    void ActivityTellsItsTimes_data()
    {
        QTest::addColumn<int>("category");
        QTest::addColumn<COleDateTime>("end");
        QTest::addColumn<COleDateTime>("overrideTo");
        QTest::addColumn<QString>("text");
        QTest::newRow("no activity") << 1 << FakeAgenda::At(10, 0, 1) << COleDateTime() << "";
        QTest::newRow("one day") << 2 << FakeAgenda::At(10) << COleDateTime() << "";
        QTest::newRow("two days") << 2 << FakeAgenda::At(10, 0, 1) << COleDateTime()
                                  << " (van 07/10 09:00 tot 08/10 10:00)";
        QTest::newRow("override") << 2 << FakeAgenda::At(10) << FakeAgenda::At(12)
                                  << " (lessen gaan niet door van 09:00 tot 12:00)";
    }
    void ActivityTellsItsTimes()
    {
        agenda->AddCategory(2, CInfoCategory::Activity);
        QFETCH(int, category);
        QFETCH(COleDateTime, end);
        QFETCH(COleDateTime, overrideTo);
        CInfoRow& row = info->RawRow();
        row.category.SetID(category);
        row.target = row.creator;
        row.end = end;
        row.overrideTo = overrideTo;
        QTEST(info->GetExtraInfo(), "text");
    }

private:
    void AddStudent(int id, const char* firstName)
    {
        CStudentRow row;
        row.id = id;
        row.firstName = firstName;
        row.name = "Peeters";
        agenda->tables.students.append(row);
    }
    void StoreLink(int student)
    {
        CInfoLinkRow link;
        link.globalID = CGuid::New();
        link.infoID = info->GetRow().globalID;
        link.target = {UserType::Student, student, NoID};
        agenda->tables.infoLinks.append(link);
    }
    template<class Act> int CountSignals(Act act)
    {
        std::vector<std::unique_ptr<QSignalSpy>> spies;
        const QMetaObject* meta = info->metaObject();
        for (int i = 0; i < meta->methodCount(); ++i) {
            if (meta->method(i).methodType() == QMetaMethod::Signal && meta->method(i).name() != "destroyed")
                spies.push_back(std::make_unique<QSignalSpy>(info.get(), meta->method(i)));
        }
        act();
        int count = 0;
        for (const auto& spy : spies)
            count += spy->size();
        return count;
    }

    std::unique_ptr<FakeAgenda> agenda;
    std::unique_ptr<CInfo> info;
};

ZN_TEST(CInfoTableTest)

#include "CInfoTableTest.moc"
