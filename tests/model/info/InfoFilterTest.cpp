#include "model/config/CRecentInfosConfiguration.h"
#include "model/config/CWeekConfiguration.h"
#include "model/course/CCourse.h"
#include "model/info/CInfoModelForDay.h"
#include "model/people/CShowedUser.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QSignalSpy>
#include <QTest>

using namespace Zadeve;

namespace {

constexpr int Survey = 1;
constexpr int Other = 2;
constexpr int StudentID = 21;

} // namespace

// Tests the user's choice of which infos to see, and the month calendar that follows that choice.
class InfoFilterTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        agenda = std::make_unique<FakeAgenda>();
        agenda->AddCategory(Survey);
        agenda->AddCategory(Other, 0);
        agenda->AddCategory(3, CInfoCategory::NotOffered);
        agenda->AddCategory(4, CInfoCategory::NotOffered | CInfoCategory::Activity);
    }
    void cleanup() { agenda.reset(); }

    void CategoriesCanBeChosen()
    {
        CWeekConfiguration& configuration = *agenda->data.GetWeekConfiguration();
        CShowedInfoCategoryModel& categories = *configuration.GetShowedInfoCategories();
        QSignalSpy changed(configuration.GetInfoFilter(), &CBaseInfoFilter::FilterChanged);
        QCOMPARE(categories.rowCount(), 3);
        QVERIFY(IsVisible(Survey));
        QVERIFY(!IsVisible(Other));

        categories.toggleAll();
        QVERIFY(IsVisible(Survey) && IsVisible(Other));
        QCOMPARE(changed.size(), 2);
        categories.toggleAll();
        QVERIFY(!IsVisible(Survey) && !IsVisible(Other));
        QVERIFY(categories.setData(categories.index(0), true, CInfoCategoryModel::Visible));
        QVERIFY(IsVisible(Survey));
        QVERIFY(!categories.setData(categories.index(0), false, Qt::EditRole));
    }

    void MakersCanBeHiddenInAStudentsAgenda()
    {
        agenda->data.GetShowedUser()->ShowStudent(StudentID);
        QVERIFY(IsVisible(Survey));
        agenda->data.GetWeekConfiguration()->SetShowTeacher(false);
        QVERIFY(!IsVisible(Survey));
    }

    void ReadInfosCanBeHidden()
    {
        const auto info = agenda->MakeInfo(FakeAgenda::MakeInfoRow(Survey, FakeAgenda::At(9)));
        CWeekConfiguration& configuration = *agenda->data.GetWeekConfiguration();
        configuration.SetShowRead(false);
        QVERIFY(configuration.GetInfoFilter()->IsVisible(info.get()));
        info->SetRead(true);
        QVERIFY(!configuration.GetInfoFilter()->IsVisible(info.get()));
    }

    void InfosOfColleaguesCoursesAreHidden()
    {
        auto course = std::make_unique<CCourse>();
        course->id = 30;
        course->scheduleID = 300;
        course->teacher.SetID(FakeAgenda::TeacherID + 1);
        agenda->data.AddCourse(std::move(course), FakeAgenda::At(0));
        CInfoRow row = FakeAgenda::MakeInfoRow(Survey, FakeAgenda::At(9));
        row.scheduleID = 300;
        const auto info = agenda->MakeInfo(row);
        CWeekConfiguration& configuration = *agenda->data.GetWeekConfiguration();
        QVERIFY(!configuration.GetInfoFilter()->IsVisible(info.get()));
        configuration.SetOption(CShownInfosConfiguration::S_ShowCoCourses, true);
        QVERIFY(configuration.GetInfoFilter()->IsVisible(info.get()));
    }

    void CalendarFollowsTheInfos()
    {
        CInfo* const late = Insert(FakeAgenda::At(11));
        CInfo* const trip = Insert(FakeAgenda::At(9, 0, -1));
        trip->SetEnd(FakeAgenda::At(17, 0, 1));
        CInfoModelForDay model;
        model.SetDate(QDate(2024, 10, 7));
        QCOMPARE(GetRows(model), (QList<CInfo*>{trip, late}));

        CInfo* const early = Insert(FakeAgenda::At(8));
        QCOMPARE(GetRows(model), (QList<CInfo*>{trip, early, late}));
        early->SetStart(FakeAgenda::At(12));
        QCOMPARE(GetRows(model), (QList<CInfo*>{trip, late, early}));
        // The trip still covers the day after this change.
        trip->SetStart(FakeAgenda::At(10));
        QCOMPARE(GetRows(model), (QList<CInfo*>{trip, late, early}));
        late->SetStart(FakeAgenda::At(9, 0, 3));
        trip->SetDeleted(true);
        QCOMPARE(GetRows(model), QList<CInfo*>{early});

        agenda->data.GetRecentInfosConfiguration()->GetShowedInfoCategories()->toggleAll();
        agenda->data.GetRecentInfosConfiguration()->GetShowedInfoCategories()->toggleAll();
        QCOMPARE(model.rowCount(), 0);
    }

    void CalendarFollowsTheEndOfAnInfo()
    {
        CInfo* const info = Insert(FakeAgenda::At(9, 0, -1));
        CInfoModelForDay model;
        model.SetDate(QDate(2024, 10, 7));
        info->SetEnd(FakeAgenda::At(17));
        QCOMPARE(GetRows(model), QList<CInfo*>{info});
        info->SetEnd(FakeAgenda::At(17, 0, -1));
        QCOMPARE(model.rowCount(), 0);
    }

    void CalendarHidesWhatIsFinished()
    {
        CInfo* const info = Insert(FakeAgenda::At(11));
        agenda->data.GetRecentInfosConfiguration()->SetShowRead(false);
        CInfoModelForDay model;
        model.SetDate(QDate(2024, 10, 7));
        info->SetRead(true);
        QCOMPARE(model.rowCount(), 0);
        info->SetRead(false);
        QCOMPARE(GetRows(model), QList<CInfo*>{info});
    }

    void CalendarIsEmptyWhileDataAreLoaded()
    {
        CInfo* const info = Insert(FakeAgenda::At(11));
        agenda->host.isReady = false;
        CInfoModelForDay model;
        model.SetDate(QDate(2024, 10, 7));
        QCOMPARE(model.rowCount(), 0);
        agenda->host.isReady = true;
        Q_EMIT agenda->host.UserDataReadyChanged(true);
        QCOMPARE(GetRows(model), QList<CInfo*>{info});
        model.SetCourseID(30);
        QCOMPARE(model.rowCount(), 0);
    }

private:
    bool IsVisible(int category)
    {
        const auto info = agenda->MakeInfo(FakeAgenda::MakeInfoRow(category, FakeAgenda::At(9)));
        return agenda->data.GetWeekConfiguration()->GetInfoFilter()->IsVisible(info.get());
    }
    CInfo* Insert(const COleDateTime& start)
    {
        return agenda->data.GetInfos()->Insert(agenda->MakeInfo(FakeAgenda::MakeInfoRow(Survey, start)));
    }
    static QList<CInfo*> GetRows(const CInfoModelForDay& model)
    {
        QList<CInfo*> rows;
        for (int row = 0; row < model.rowCount(); ++row)
            rows.append(model.index(row).data(CInfoModelForDay::ModelData).value<CInfo*>());
        return rows;
    }

    std::unique_ptr<FakeAgenda> agenda;
};

ZN_TEST(InfoFilterTest)

#include "InfoFilterTest.moc"
