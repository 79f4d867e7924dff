#include "model/config/CCourseViewConfiguration.h"
#include "model/config/CDayConfiguration.h"
#include "model/config/CGlobalPlanningAssistentConfiguration.h"
#include "model/config/CWeekConfiguration.h"
#include "model/support/FakeAgenda.h"
#include "support/TestMain.h"

#include <QSignalSpy>
#include <QTest>

using namespace Zadeve;

class ConfigurationTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void init() { agenda = std::make_unique<FakeAgenda>(); }
    void cleanup() { agenda.reset(); }

    // Each row gives a stored text, and the text that the configuration writes after reading it.
    void ReadsAndWritesTexts_data()
    {
        QTest::addColumn<int>("property");
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("written");
        QTest::newRow("planning") << 0 << "1;2;2;;;3;55;0"
                                  << "1;2;2;;;10;55;0";
        QTest::newRow("planning, hide read") << 0 << "1;2;2;4 ;;7;55;0"
                                             << "1;2;2;4 ;;14;55;0";
        QTest::newRow("recent") << 1 << "2;12 5 ;7 ;4;32;9"
                                << "2;5 12 ;7 ;4;32;9";
        QTest::newRow("recent, version 1") << 1 << "1;;;3;55"
                                           << "2;;;3;311;0";
        QTest::newRow("recent, version 3") << 1 << "3;;;0;0;0"
                                           << "2;;;3;311;0";
        QTest::newRow("day") << 2 << "1;4;3"
                             << "1;4;3";
        QTest::newRow("day, no lines") << 2 << "1;4"
                                       << "1;4;2147483647";
        QTest::newRow("day, version 2") << 2 << "2;4;3"
                                        << "1;0;2147483647";
        QTest::newRow("week") << 3 << "2;5 ;;3;6"
                              << "2;5 ;;3;6";
        QTest::newRow("week, cut off") << 3 << "2;5 ;;3"
                                       << "2;;;3;0";
        QTest::newRow("course view") << 4 << "1;4711;1"
                                     << "1;4711;1";
        QTest::newRow("course view, no course") << 4 << "1;;1"
                                                << "1;NULL;1";
        QTest::newRow("course view, null") << 4 << "1;NULL;0"
                                           << "1;NULL;0";
    }
    void ReadsAndWritesTexts()
    {
        QFETCH(int, property);
        QFETCH(QString, text);
        CUserConfiguration& configuration = Get(property);
        QCOMPARE(configuration.GetPropertyID(), property);
        const QString defaults = Write(configuration);
        configuration.Deserialize(text);
        const QString written = Write(configuration);
        QTEST(written, "written");

        // The next user who signs in starts from the defaults.
        configuration.SetDefaults();
        QCOMPARE(Write(configuration), defaults);

        // The next start reads what this one has written.
        configuration.Deserialize(written);
        QCOMPARE(Write(configuration), written);
    }

    // The screens exist already when the next user's texts are read.
    void ReadingTellsWhatChanged()
    {
        CWeekConfiguration& week = *agenda->data.GetWeekConfiguration();
        QSignalSpy options(&week, &CWeekConfiguration::OptionsChanged);
        QSignalSpy infoOptions(&week, &CWeekConfiguration::InfoOptionsChanged);
        week.Deserialize("2;;;2;1");
        week.Deserialize("2;;;2;1");
        QVERIFY(!week.IsShowEmpty());
        QCOMPARE(options.size(), 1);
        QCOMPARE(infoOptions.size(), 1);
    }

    void CourseViewBeginsWithTheFirstCourse()
    {
        CCourseTable course;
        course.id = 30;
        course.teacher.SetID(FakeAgenda::TeacherID);
        agenda->host.isReady = false;
        QCOMPARE(agenda->data.GetCourseViewConfiguration()->GetActiveCourseID(), NoID);
        agenda->tables.courses.append(course);
        agenda->host.isReady = true;
        QCOMPARE(agenda->data.GetCourseViewConfiguration()->GetActiveCourseID(), 30);
    }

    void CourseViewHasACourseInEachYear_data()
    {
        QTest::addColumn<int>("chosen");
        QTest::addColumn<int>("shown");
        QTest::newRow("has ended") << 29 << 30;
        QTest::newRow("isn't known") << 5 << 30;
        QTest::newRow("takes place") << 31 << 31;
        QTest::newRow("begins later") << 32 << 32;
        QTest::newRow("begins in the next school year") << 33 << 30;
        QTest::newRow("is a colleague's") << 34 << 30;
    }
    void CourseViewHasACourseInEachYear()
    {
        QFETCH(int, chosen);
        const std::pair<int, QDate> beginnings[] = {{29, {2023, 9, 1}}, {30, {2024, 9, 1}}, {31, {2024, 9, 1}},
            {32, {2025, 1, 6}}, {33, {2025, 9, 1}}, {34, {2024, 9, 1}}};
        for (const auto& [id, begin] : beginnings) {
            CCourseTable course;
            course.id = id;
            course.teacher.SetID(id == 34 ? 8 : FakeAgenda::TeacherID);
            course.SetValidFrom(QDateTime(begin, QTime()));
            course.SetValidTo(QDateTime(begin.addDays(300), QTime()));
            agenda->tables.courses.append(course);
        }
        CCourseViewConfiguration& configuration = *agenda->data.GetCourseViewConfiguration();
        configuration.SetActiveCourseID(chosen);
        QTEST(configuration.GetCourseIDBetween(QDate(2024, 9, 1), QDate(2025, 7, 31)), "shown");
        QCOMPARE(configuration.GetActiveCourseID(), chosen);
    }

private:
    CUserConfiguration& Get(int property)
    {
        CZadeveData& data = agenda->data;
        CUserConfiguration* const configurations[] = {data.GetGlobalPlanningAssistentConfiguration(),
            data.GetRecentInfosConfiguration(), data.GetDayConfiguration(), data.GetWeekConfiguration(),
            data.GetCourseViewConfiguration()};
        return *configurations[property];
    }
    static QString Write(const CUserConfiguration& configuration)
    {
        CSafeStringBuilder text;
        configuration.Serialize(text);
        return text.GetQCString();
    }

    std::unique_ptr<FakeAgenda> agenda;
};

ZN_TEST(ConfigurationTest)

#include "ConfigurationTest.moc"
