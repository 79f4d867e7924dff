#include "app/ui/CMainWindow.h"
#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/course/CStudentCourseScheduleModel.h"
#include "model/info/CInfo.h"
#include "model/people/CStudent.h"
#include "planner/RunningPlanner.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "support/TestMain.h"

#include <QQuickItem>
#include <QSettings>
#include <QTest>

using namespace Zadeve;

// Ticks boxes and chooses radio buttons with the mouse and the keyboard, and looks for that in what the planner stores.
class ChoicesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { QVERIFY(m_planner.emplace().Start()); }
    void cleanupTestCase() { m_planner.reset(); }
    void cleanup()
    {
        m_planner->Run("customDialog.clear(); mainWindowData.calendar.checked = true");
        m_planner->Settle();
        m_planner->FailAtWarnings();
    }

    void SettingsAreStored_data()
    {
        QTest::addColumn<QString>("screen");
        QTest::addColumn<QStringList>("boxes");
        QTest::addColumn<QStringList>("radioButtons");
        QTest::newRow("settings") << "Instellingen"
                                  << QStringList{"Toon naam rubriek", "Max aantal getoonde lijnen van agenda-item"}
                                  << QStringList{"Zwart", "Wit", "Links", "Rechts", "Français", "Nederlands"};
        QTest::newRow("week") << "Week"
                              << QStringList{"Verberg de lessen zonder items", "Compacte beeldmodus",
                                     "Verberg de afgewerkte items", "Huistaak"}
                              << QStringList();
        QTest::newRow("overview") << "Instellingen overzicht" << QStringList{"Uur"} << QStringList();
        QTest::newRow("course") << "Cursus" << QStringList() << QStringList{"Wiskunde (2B)", "Wiskunde (1A)"};
    }
    void SettingsAreStored()
    {
        QFETCH(QString, screen);
        QFETCH(QStringList, boxes);
        QFETCH(QStringList, radioButtons);
        m_planner->ShowDate(RunningPlanner::Monday());
        m_planner->Click(screen);
        QStringList stored = StoredSettings();
        const auto hasChanged = [&] { return std::exchange(stored, StoredSettings()) != stored; };
        for (const QString& text : boxes + radioButtons) {
            m_planner->Click(text);
            QVERIFY2(hasChanged(), qPrintable(text));
            m_planner->Press(Qt::Key_Space);
            QVERIFY2(hasChanged() == boxes.contains(text), qPrintable(text));
        }
    }

    void ATickedClassGetsTheHomework()
    {
        // In the last week of August the grade book's classes are already those of the new school year.
        const QDate monday = RunningPlanner::Monday();
        m_planner->ShowDate(monday.month() == 8 ? monday.addDays(-7) : monday);
        AddHomework("Buiten lessenrooster", "voor een klas");
        m_planner->Click("Wiskunde (2B)");
        const int students = StoredTargets("voor een klas", UserType::Student);
        QVERIFY(students > 10);
        m_planner->Press(Qt::Key_Space);
        QCOMPARE(StoredTargets("voor een klas", UserType::Student), 0);

        m_planner->Click("Leerjaar 2");
        m_planner->Click("2B");
        QCOMPARE(StoredTargets("voor een klas", UserType::KwotelClass), 1);
        const QQuickItem* const ofCourse = m_planner->Find("Wiskunde (2B)")->parentItem();
        QCOMPARE(ofCourse->property("checkState").toInt(), int(Qt::Checked));
    }

    void AClassIsChosenForALesson()
    {
        CHour* const lesson = m_planner->ShowLesson([](CHour& hour) { return hour.GetInfos().isEmpty(); });
        QVERIFY(lesson);
        CCourseClass& courseClass = *lesson->GetCourse()->GetCourseClasses().first();
        const QString className = courseClass.property("abbreviation").toString();
        const QList<CStudent*> students = courseClass.GetStudentsOnDate(lesson->GetStart().GetDate());
        m_planner->Click(m_planner->FindHour(lesson));
        AddHomework("Nieuw", "voor allen");
        for (const int student : {0, 1})
            m_planner->Click(students.at(student)->GetFullName());
        QCOMPARE(StoredTargets("voor allen", UserType::Student), 2);
        m_planner->Click(className);
        QCOMPARE(StoredTargets("voor allen", UserType::Student), students.size());
        m_planner->Click("Ok");

        const auto countChoices = [this] { return Read("SELECT Student FROM StudentCourseSchedule;").size(); };
        const int before = countChoices();
        for (const QString& text : {QString("Leerlingen"), className, QString("Toepassen")})
            m_planner->Click(text);
        m_planner->Press(Qt::Key_Escape);
        QVERIFY2(countChoices() == before, "who leaves the question has chosen nothing");
        m_planner->Click("Toepassen");
        m_planner->Click("Alle lesuren");
        QVERIFY2(countChoices() == before + 1, "one row says that nobody follows the lesson");
        QCOMPARE(lesson->GetStudentCourseScheduleModel()->GetApplyMode(),
            CStudentCourseScheduleModel::ApplyMode::Course);
    }

private:
    void AddHomework(const QString& hour, const QString& text)
    {
        m_planner->Click(hour);
        if (hour != "Nieuw")
            m_planner->Click("Nieuw");
        m_planner->Click("Huistaak");
        m_planner->Type(text);
        m_planner->Click("Zichtbaar voor");
    }
    QStringList StoredSettings()
    {
        return Read("SELECT ID || '=' || Value FROM UserProperty;") + Read("SELECT ID || '=' || Value FROM Property;")
               + QStringList(QSettings().value("Language").toString());
    }
    // Counts the targets of this kind that the info with this text has.
    int StoredTargets(const QString& text, int userType)
    {
        const QString info = QString("FROM Info WHERE Text = '%1'").arg(text);
        return Read(QString("SELECT Target %1 AND TargetType = %2 UNION SELECT Target FROM InfoLink"
                            " WHERE TargetType = %2 AND Deleted IS NULL AND InfoID = (SELECT GlobalID %1);")
                        .arg(info)
                        .arg(userType))
            .size();
    }
    QStringList Read(const QString& sql)
    {
        if (!m_planner->Hub().SaveChanges())
            qWarning("The save failed");
        QStringList values;
        ZnSqLite::CSqLiteStatement rows;
        CZadeveSqLiteDB::GetCurrent()->Prepare(sql, rows);
        while (rows.Step())
            values.append(rows.GetString(0));
        return values;
    }

    std::optional<RunningPlanner> m_planner;
};

ZN_TEST(ChoicesTest)
#include "ChoicesTest.moc"
