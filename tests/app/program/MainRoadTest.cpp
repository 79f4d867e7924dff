#include "model/agenda/CHour.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/people/CStudent.h"
#include "planner/RunningPlanner.h"
#include "support/TestMain.h"

#include <QDateTime>
#include <QQuickItem>
#include <QTest>
#include <QXmlStreamReader>

using namespace Zadeve;

namespace {

using Row = QMap<QString, QString>;

// Returns the rows of a table that were uploaded to the school, each by its column names.
QList<Row> UploadedRows(const SampleSchool& school, const QString& table)
{
    QList<Row> rows;
    QString current;
    for (QXmlStreamReader xml(school.ReadStateFile("uploads.xml")); !xml.atEnd();) {
        if (xml.readNext() != QXmlStreamReader::StartElement)
            continue;
        if (xml.name() == "Name")
            current = xml.readElementText();
        if (xml.name() != "Row" || current != table)
            continue;
        rows.append(Row());
        while (xml.readNextStartElement()) {
            const QString column = xml.name().toString();
            rows.last().insert(column, xml.readElementText());
        }
    }
    return rows;
}

QStringList Select(const QList<Row>& rows, const char* column, const char* whereColumn, const QString& value)
{
    QStringList found;
    for (const Row& row : rows) {
        if (row.value(whereColumn) == value)
            found.append(row.value(column));
    }
    found.sort();
    return found;
}

const QString homework = "Oefening 7 & 8: <é>";
const QString test = "Toets over breuken";

} // namespace

// A teacher's day, with the mouse and the keyboard alone.
class MainRoadTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void WhatIsWrittenReachesTheSchoolAndIsThereWithoutNetwork()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        CHour* const lesson = planner.ShowLesson(
            [](CHour& hour) { return hour.GetInfos().isEmpty() && hour.GetStart().GetDate() > QDate::currentDate(); });
        QVERIFY(lesson);
        const QDateTime start = lesson->GetStart().GetQDateTime();
        const QList<CStudent*> students = lesson->GetCourse()->GetCourseClasses().first()->GetCurrentStudents();
        QStringList pair{QString::number(students.at(0)->GetID()), QString::number(students.at(1)->GetID())};
        pair.sort();
        const QStringList firstNames{students.at(0)->GetFirstName(), students.at(1)->GetFirstName()};
        const QString absentName = students.at(2)->GetFullName();
        const QString absentID = QString::number(students.at(2)->GetID());

        planner.Click("Week");
        planner.Click(planner.FindHour(lesson));
        AddInfo(planner, "Huistaak", homework);
        planner.Click("Zichtbaar voor");
        if (planner.Shows("Leerlingen tonen"))
            planner.Click("Leerlingen tonen");
        planner.Click(students.at(0)->GetFullName());
        planner.Click(students.at(1)->GetFullName());
        planner.Click("Ok");
        AddInfo(planner, "Toets", test);

        planner.Click("Aanwezigen");
        planner.Click("Aanwezig");
        planner.Click(AbsentButtonOf(planner, absentName));
        planner.Click("Registreer");
        QVERIFY(!planner.Close().contains("Uploaden van gegevens is mislukt."));

        const QList<Row> infos = UploadedRows(planner.school, "Info");
        QCOMPARE(infos.size(), 2);
        QCOMPARE(Select(infos, "Start", "Text", test), QStringList{start.toString("yyyyMMddhhmmss")});
        const QList<Row> links = UploadedRows(planner.school, "InfoLink");
        QCOMPARE(links.size(), 2);
        QCOMPARE(Select(links, "Target", "InfoID", Select(infos, "GlobalID", "Text", homework).value(0)), pair);
        const QString absent = "3";
        QCOMPARE(Select(UploadedRows(planner.school, "AbsentRegistration"), "Student", "Type", absent),
            QStringList{absentID});

        planner.school.Stop();
        QVERIFY(planner.Start({}));
        CHour* const again = planner.ShowLesson([&](CHour& hour) { return hour.GetStart().GetQDateTime() == start; });
        QVERIFY(again);
        if (planner.Shows("Downloaden mislukte"))
            planner.Click("Ok");
        planner.Click("Week");
        QVERIFY(planner.Shows(test));
        const QString shown = planner.Texts().filter(homework).value(0);
        QVERIFY2(shown.contains(firstNames.first()) && shown.contains(firstNames.last()), qPrintable(shown));
        planner.Click(planner.FindHour(again));
        planner.Click("Aanwezigen");
        QVERIFY(planner.Shows("De aanwezigheden zijn reeds ingediend."));
        QVERIFY(AbsentButtonOf(planner, absentName)->property("on").toBool());
        QCOMPARE(planner.Close(), QStringList());
    }

    void WhatIsWrittenWithoutNetworkGoesLater()
    {
        RunningPlanner planner;
        QVERIFY(planner.Start());
        planner.school.Stop();
        planner.Click("Buiten lessenrooster");
        AddInfo(planner, "Notitie", "in de trein");
        // These values are still in their fields when the window closes.
        planner.Click("00:00", 1);
        planner.Press(Qt::Key_A, Qt::ControlModifier);
        planner.Type("17:45");
        QCOMPARE(planner.Close(), QStringList{"Uploaden van gegevens is mislukt."});

        QVERIFY(planner.school.Start());
        QVERIFY(planner.Start({}));
        QVERIFY(planner.Shows("in de trein"));
        QCOMPARE(planner.Close(), QStringList{"Gegevens succesvol upgeload."});
        QVERIFY(Select(UploadedRows(planner.school, "Info"), "End", "Text", "in de trein").value(0).endsWith("174500"));
    }

private:
    static void AddInfo(RunningPlanner& planner, const QString& category, const QString& text)
    {
        planner.Click("Nieuw");
        planner.Click(category);
        planner.Type(text);
    }
    // Returns the absence button in the student's row.
    static QQuickItem* AbsentButtonOf(RunningPlanner& planner, const QString& student)
    {
        const QQuickItem* const name = planner.Find(student);
        for (int i = 0; QQuickItem* label = name ? planner.Find("Afwezig", i) : nullptr; ++i) {
            if (name->parentItem()->isAncestorOf(label))
                return label->parentItem();
        }
        return nullptr;
    }
};

ZN_TEST(MainRoadTest)
#include "MainRoadTest.moc"
