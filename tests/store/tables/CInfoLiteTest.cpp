#include "model/course/CCourse.h"
#include "model/course/CCourses.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoColor.h"
#include "model/info/CInfos.h"
#include "model/people/CShowedUser.h"
#include "store/support/StoreAgenda.h"
#include "store/tables/CInfoCategoryLite.h"
#include "store/tables/CInfoLite.h"
#include "support/TestMain.h"

using namespace Zadeve;

namespace {

class InfoAgenda : public StoreAgenda
{
public:
    InfoAgenda()
    {
        RunFile("infos.sql");
        CInfoCategoryLite().LoadAll(data.GetInfoCategories());
    }

    // Loads the infos that the signed-in user has in October.
    CInfos& Load()
    {
        infos.Clear();
        infos.SetMergeMode(true);
        CInfoLite().Load(*data.userData.GetCoursesForUser(data.currentDate), infos, *data.GetShowedUser());
        return infos;
    }

    CInfo* Find(const QString& text)
    {
        for (const auto& entry : infos.GetEntries()) {
            if (entry.second->GetText() == text)
                return entry.second;
        }
        return nullptr;
    }

    CInfos infos;
};

QString Texts(const CInfos& infos)
{
    QStringList texts;
    for (const auto& entry : infos.GetEntries())
        texts.append(entry.second->GetText());
    texts.sort();
    return texts.join(", ");
}

} // namespace

class CInfoLiteTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void EveryUserFindsHisInfos_data()
    {
        QTest::addColumn<int>("type");
        QTest::addColumn<int>("id");
        QTest::addColumn<QString>("infos");
        QTest::newRow("teacher") << UserType::Teacher << 7 << "course, for An, for Ann, for teachers, last day, outing";
        QTest::newRow("student of 4A") << UserType::Student << 1
                                       << "Bo's course, course, for 4A, for An, last day, outing, private";
        // What he wrote in a lesson stays his after he has left that class.
        QTest::newRow("student of 4B") << UserType::Student << 4 << "outing, own in 4A";
    }
    void EveryUserFindsHisInfos()
    {
        QFETCH(int, type);
        QFETCH(int, id);
        InfoAgenda agenda;
        agenda.SignIn({type, id, NoID});
        QTEST(Texts(agenda.Load()), "infos");
    }

    void ReadsColourAndTargetsAlong()
    {
        InfoAgenda agenda;
        agenda.Load();
        const CInfo* read = agenda.Find("for Ann");
        QCOMPARE(read->GetColor(), QColor("#ff0000"));
        QVERIFY(read->IsRead());
        QVERIFY(!read->FindInfoColor()->IsModified());
        QVERIFY(!agenda.Find("course")->FindInfoColor());
        // The info comes with all its links, also the one that doesn't concern the teacher.
        QCOMPARE(agenda.Find("outing")->FindLinks()->size(), std::size_t(2));
    }

    void SavesAndReadsBack()
    {
        InfoAgenda agenda;
        agenda.Load();
        CInfo* const info = agenda.Find("course");
        info->SetText(QString::fromUtf8("\"Hoofdstuk 3\"; é 😀"));
        info->SetColor(QColor("#0000ff"));
        info->AddTarget(UserType::Student, 1);
        info->AddTarget(UserType::Student, 2);
        CInfo* const edited = agenda.Find("for An");
        edited->SetText("half");
        edited->SetEditing(true);
        CInfoLite backend;
        QVERIFY(backend.SaveInfos(agenda.infos, CInfoBackend::Saving::SkipEdited));
        QVERIFY(!info->IsModified());
        QVERIFY(edited->IsModified());
        agenda.Load();
        CInfo* const saved = agenda.Find(QString::fromUtf8("\"Hoofdstuk 3\"; é 😀"));
        QVERIFY(saved);
        QCOMPARE(saved->GetColor(), QColor("#0000ff"));
        QCOMPARE(saved->GetRow().changedMode, ChangedMode::Changed);
        QCOMPARE(saved->GetLinks()->size(), std::size_t(2));

        CInfo* const stored = agenda.Find("for An");
        QVERIFY(stored);
        stored->SetText("whole");
        stored->SetEditing(true);
        QVERIFY(backend.SaveInfos(agenda.infos, CInfoBackend::Saving::Everything));
        agenda.Load();
        QVERIFY(agenda.Find("whole"));
    }

    // The planning assistant needs what the students of a course have to do. The store's current date may be a later
    // one, when they have left their class.
    void FindsTheInfosOfStudents()
    {
        InfoAgenda agenda;
        const COleDateTime monday = std::exchange(agenda.data.currentDate, StoreAgenda::Day("2025-09-15"));
        const CCourse* course = agenda.data.GetCourse(100, monday);
        CCourses courses(monday);
        courses.Add(agenda.data.GetCourse(100, monday));
        courses.Add(agenda.data.GetCourse(101, monday));
        CInfoLite().LoadList(courses, course->GetCourseClasses(), agenda.infos, *agenda.data.GetShowedUser());
        QCOMPARE(Texts(agenda.infos), QStringLiteral("Bo's course, course, for 4A, for An, last day, outing"));
    }
};

ZN_TEST(CInfoLiteTest)

#include "CInfoLiteTest.moc"
