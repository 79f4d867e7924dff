#include "sample-school/PlannerStandIn.h"
#include "support/TestMain.h"

#include <QCoreApplication>
#include <QDate>
#include <QDateTime>
#include <QRegularExpression>
#include <QSet>
#include <QTest>

#include <algorithm>

class SampleSchoolTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase();
    void init();
    void SignsIn_data();
    void SignsIn();
    void SignsInWithTheCodeOfTheBrowser();
    void GivesATeacherAFullWeek();
    void AnswersWithinTheWindow();
    void AnswersWhatChangedSinceTheLastRead();
    void AnswersForAStudent();
    void NumbersTheStudentsOfAllAccountsApart();
    void AnswersSharedTablesAlikeForEverybody();
    void KeepsUploadsOnceAndGivesThemBack();
    void ColoursOnlyItsOwnInfos();
    void WithdrawsAnInfoFromWhomItIsNotFor_data();
    void WithdrawsAnInfoFromWhomItIsNotFor();
    void WhatWasWithdrawnComesBackToItsWriter();
    void AStudentsPrivateNoteIsHisAlone();
    void ReadsExternalAssignmentsIn();
    void OffersAnInstallerToOlderPlanners();
    void Fails_data();
    void Fails();

private:
    PlannerStandIn m_planner;
};

namespace {

// The texts of one element, in the order of the rows.
QStringList Values(const QByteArray& xml, const QString& element)
{
    const QRegularExpression pattern('<' + element + ">([^<]*)</");
    QStringList values;
    auto matches = pattern.globalMatch(QString::fromUtf8(xml));
    while (matches.hasNext())
        values.append(matches.next().captured(1));
    return values;
}

QString Stamp(const QDate& day)
{
    return day.toString("yyyyMMdd000000");
}

QString Now()
{
    return QDateTime::currentDateTime().toString("yyyyMMddhhmmss");
}

QByteArray InfoUpload(const QByteArray& id, const QByteArray& text)
{
    return "<Tables>\n<Version>1</Version><Table>\n<Name>Info</Name>\n<Row><GlobalID>" + id
           + "</GlobalID><CourseSchedule>NULL</CourseSchedule><Start>" + Stamp(QDate::currentDate()).toLatin1()
           + "</Start><End>" + Stamp(QDate::currentDate()).toLatin1() + "</End><Text>" + text
           + "</Text><CreatorType>285</CreatorType><Creator>1</Creator><TargetType>2147483647</TargetType>"
             "<Target>NULL</Target></Row>\n</Table>\n</Tables>";
}

} // namespace

void SampleSchoolTest::initTestCase()
{
    QVERIFY(m_planner.Start());
}

void SampleSchoolTest::init()
{
    m_planner.SignInAs("leerkracht", "krijtbord");
    QVERIFY(m_planner.Command("fail none"));
}

void SampleSchoolTest::SignsIn_data()
{
    QTest::addColumn<QString>("user");
    QTest::addColumn<QString>("password");
    QTest::addColumn<QString>("element");
    QTest::newRow("teacher") << "leerkracht"
                             << "krijtbord"
                             << "KwotelTeacher";
    QTest::newRow("student") << "leerling"
                             << "boekentas"
                             << "Student";
    QTest::newRow("account with students") << "ouders" << QString::fromUtf8("Zoë & Lars: 100% =;") << "User";
    QTest::newRow("wrong password") << "leerkracht"
                                    << "boekentas"
                                    << "Error";
}

void SampleSchoolTest::SignsIn()
{
    QFETCH(QString, user);
    QFETCH(QString, password);
    QFETCH(QString, element);
    m_planner.SignInAs(user, password);
    const PlannerStandIn::Answer answer = m_planner.Ask("sign-in");
    QCOMPARE(answer.status, 200);
    QCOMPARE(Values(answer.body, element).size(), 1);
    QCOMPARE(Values(answer.body, "SchoolID").size(), element == "Error" ? 0 : 1);
    QVERIFY(!m_planner.StateFile("requests.log").contains("krijtbord"));
}

void SampleSchoolTest::SignsInWithTheCodeOfTheBrowser()
{
    const PlannerStandIn::Answer page = m_planner.Exchange("GET /kwotelOAuth.php?Port=4000 HTTP/1.1\r\n\r\n");
    const QRegularExpression address(R"(Location: http://127\.0\.0\.1:4000/\?LoginCode=(\w+)&SchoolID=\d+&)");
    const QRegularExpressionMatch match = address.match(page.head);
    QVERIFY2(match.hasMatch(), page.head);
    m_planner.SignInAs({}, {}, match.captured(1));
    QCOMPARE(Values(m_planner.Ask("sign-in").body, "Teacher"), QStringList("1"));
    m_planner.SignInAs({}, {}, "another");
    QCOMPARE(Values(m_planner.Ask("sign-in").body, "Error").size(), 1);
}

void SampleSchoolTest::GivesATeacherAFullWeek()
{
    const QString today = Stamp(QDate::currentDate());
    const QByteArray courses = m_planner.AskTable(4, today, today);
    const QStringList teachers = Values(courses, "Teacher");
    const QStringList ids = Values(courses, "ID");
    QSet<QString> own;
    for (int i = 0; i < teachers.size(); ++i) {
        if (teachers.at(i) == "1")
            own.insert(ids.at(i));
    }
    int lessons = 0;
    for (const QString& course : Values(m_planner.AskTable(7, today, today), "Course"))
        lessons += own.contains(course);
    QVERIFY(lessons >= 20);
    QVERIFY(own.size() >= 4);
    const QStringList infos = Values(m_planner.AskTable(8), "Start");
    QVERIFY(*std::max_element(infos.begin(), infos.end()) > today);
}

void SampleSchoolTest::AnswersWithinTheWindow()
{
    const QDate day = QDate::currentDate().addDays(-20);
    const QString from = Stamp(day);
    const QString to = Stamp(day.addDays(7));
    const QByteArray infos = m_planner.AskTable(8, from, to);
    QVERIFY(!Values(infos, "Start").isEmpty());
    QVERIFY(Values(infos, "Start").size() < Values(m_planner.AskTable(8), "Start").size());
    for (const QString& start : Values(infos, "Start"))
        QVERIFY(start <= to);
    for (const QString& end : Values(infos, "End"))
        QVERIFY(end >= from);
    QCOMPARE(Values(infos, "ReadDate").size(), 1);
}

void SampleSchoolTest::AnswersWhatChangedSinceTheLastRead()
{
    QVERIFY(m_planner.AskTable(1).contains("<Student>"));
    QVERIFY(m_planner.AskTable(1, "0", "0", Stamp(QDate::currentDate().addDays(1))).contains("<Students/>"));
    const int all = Values(m_planner.AskTable(8), "Start").size();
    const int recent = Values(m_planner.AskTable(8, "0", "0", Stamp(QDate::currentDate().addDays(-7))), "Start").size();
    QVERIFY(recent > 0 && recent < all / 2);
}

void SampleSchoolTest::AnswersForAStudent()
{
    m_planner.SignInAs("ouders", QString::fromUtf8("Zoë & Lars: 100% =;"));
    const QStringList students = Values(m_planner.AskTable(50), "Student");
    QCOMPARE(students.size(), 2);
    QVERIFY(Values(m_planner.AskTable(8), "Start").isEmpty());
    QVERIFY(!Values(m_planner.AskTable(8, "0", "0", "0", students.first()), "Start").isEmpty());
    QCOMPARE(Values(m_planner.AskTable(8, "0", "0", "0", "1"), "Error"), QStringList("NoAccess"));
}

// Parents who sign in on one planner share its table of students.
void SampleSchoolTest::NumbersTheStudentsOfAllAccountsApart()
{
    QStringList numbers;
    for (const QStringList& login : {QStringList{"ouders", QString::fromUtf8("Zoë & Lars: 100% =;")},
             QStringList{"tweelingouders", "brooddoos"}, QStringList{"ouder", "boterham"}}) {
        m_planner.SignInAs(login.first(), login.last());
        numbers += Values(m_planner.AskTable(50), "ID");
    }
    QCOMPARE(numbers.size(), 5);
    QCOMPARE(numbers.removeDuplicates(), 0);
}

// A planner keeps one read window for these tables, whoever signs in on it.
void SampleSchoolTest::AnswersSharedTablesAlikeForEverybody()
{
    const auto countRows = [this] {
        QList<int> counts;
        for (const int table : {1, 2, 20, 39, 58})
            counts.append(m_planner.AskTable(table).count('\n'));
        return counts;
    };
    const QList<int> ofTeacher = countRows();
    m_planner.SignInAs("leerling", "boekentas");
    QCOMPARE(countRows(), ofTeacher);
}

void SampleSchoolTest::KeepsUploadsOnceAndGivesThemBack()
{
    const QByteArray id = "00112233445566778899aabbccddeeff";
    QCOMPARE(m_planner.Ask("upload", {}, InfoUpload(id, "first")).body, QByteArray("<Succeeded>"));
    QVERIFY(m_planner.Command("fail cut@upload:1"));
    QVERIFY(!m_planner.Ask("upload", {}, InfoUpload(id, "5 &lt; 6 &amp; NULL")).isWhole);
    QVERIFY(m_planner.Ask("upload", {}, "<Tables><Table>").body != "<Succeeded>");

    // The uploaded rows survive a restart of the school.
    m_planner.Stop();
    QVERIFY(m_planner.Start());
    QCOMPARE(m_planner.StateFile("uploads.xml").count(id), 1);
    const QByteArray infos = m_planner.AskTable(8, "0", "0", Stamp(QDate::currentDate()));
    QCOMPARE(infos.count(id), 1);
    const QByteArray row = infos.mid(infos.indexOf(id)).split('\n').first();
    QVERIFY(row.contains("<Text>5 &lt; 6 &amp; NULL</Text>"));
    QVERIFY(!row.contains("<Target>"));
}

void SampleSchoolTest::ColoursOnlyItsOwnInfos()
{
    const auto colouredInfos = [this] { return Values(m_planner.AskTable(61), "InfoID"); };
    const QStringList before = colouredInfos();
    QVERIFY(!before.isEmpty());

    for (int number = 10; number < 30; ++number) {
        QByteArray upload = InfoUpload(QByteArray::number(number) + "112233445566778899aabbccddee02", "typed");
        upload.replace(Stamp(QDate::currentDate()).toLatin1(), Stamp(QDate::currentDate().addDays(-1)).toLatin1());
        QCOMPARE(m_planner.Ask("upload", {}, upload).body, QByteArray("<Succeeded>"));
    }
    QCOMPARE(colouredInfos(), before);
}

void SampleSchoolTest::WithdrawsAnInfoFromWhomItIsNotFor_data()
{
    const QString child = "child";
    const QString sibling = "sibling";
    const QString stranger = "stranger";
    const QString childsOwn = "child's own";
    const QString freeTime = "free time";
    const QString homework = "2";
    const QString privateNote = "7";
    QTest::addColumn<QStringList>("login");
    QTest::addColumn<QString>("category");
    // Empty for the whole course, or the teacher's own free time. All but the child's own is of the first teacher.
    QTest::addColumn<QString>("target");
    QTest::addColumn<bool>("isWithdrawn");
    const QStringList teacher{"leerkracht", "krijtbord"};
    const QStringList colleague{"collega", "bordenwisser"};
    const QStringList student{"leerling", "boekentas"};
    const QStringList parents{"tweelingouders", "brooddoos"};
    QTest::newRow("student, for all") << student << homework << QString() << false;
    QTest::newRow("student, for another") << student << homework << sibling << true;
    QTest::newRow("student, taken back in free time") << student << homework << freeTime << true;
    QTest::newRow("parents, for the other child") << parents << homework << sibling << false;
    QTest::newRow("parents, for a stranger") << parents << homework << stranger << true;
    QTest::newRow("writer, private") << teacher << privateNote << QString() << false;
    QTest::newRow("writer, private for the child") << teacher << privateNote << child << false;
    QTest::newRow("colleague, for another") << colleague << homework << sibling << false;
    QTest::newRow("colleague, private") << colleague << privateNote << QString() << true;
    QTest::newRow("colleague, private for the child") << colleague << privateNote << child << true;
    QTest::newRow("teacher, the child's own") << teacher << homework << childsOwn << false;
    QTest::newRow("parents, the child's own private") << parents << privateNote << childsOwn << false;
}

// Each planner asks for the agenda of the same child, which would go on showing the info. But the planner keeps one row
// of it for all its agendas, so the row must stay where another agenda of the account can show it.
void SampleSchoolTest::WithdrawsAnInfoFromWhomItIsNotFor()
{
    QFETCH(QStringList, login);
    QFETCH(QString, category);
    QFETCH(QString, target);
    m_planner.SignInAs("tweelingouders", "brooddoos");
    const QStringList children = Values(m_planner.AskTable(50), "Student");
    const QByteArray infos = m_planner.AskTable(8, "0", "0", "0", children.first());
    const QMap<QString, QString> ids{{"child", children.first()}, {"sibling", children.last()}, {"stranger", "1"}};

    QByteArray upload = InfoUpload("00112233445566778899aabbccddee00", "not for all");
    const QByteArray course = Values(infos, "ScheduleID").first().toLatin1();
    if (target != "free time")
        upload.replace("<Start>", "<ScheduleID>" + course + "</ScheduleID><Start>");
    upload.replace("<Text>", "<Category>" + category.toLatin1() + "</Category><Text>");
    if (ids.contains(target))
        upload.replace("2147483647", "17").replace("<Target>NULL", "<Target>" + ids[target].toLatin1());
    else if (target == "child's own")
        upload.replace(">285<", ">17<").replace("<Creator>1", "<Creator>" + children.first().toLatin1());
    QCOMPARE(m_planner.Ask("upload", {}, upload).body, QByteArray("<Succeeded>"));

    m_planner.SignInAs(login.first(), login.last());
    const QByteArray news = m_planner.AskTable(8, "0", "0", Stamp(QDate::currentDate()), children.first());
    const QByteArray row = news.mid(news.indexOf("ddee00")).split('\n').first();
    QTEST(row.contains("<Deleted>2"), "isWithdrawn");
    QTEST(!row.contains("not for all"), "isWithdrawn");
}

// The teacher and the student sign in on one planner, which keeps one row of the note for both. It read the teacher's
// agenda after the note was written.
void SampleSchoolTest::WhatWasWithdrawnComesBackToItsWriter()
{
    const QByteArray note = InfoUpload("00112233445566778899aabbccddee03", "for my eyes only");
    QCOMPARE(m_planner.Ask("upload", {}, note).body, QByteArray("<Succeeded>"));
    QTest::qWait(1000);
    const QString lastRead = Now();
    m_planner.SignInAs("leerling", "boekentas");
    QVERIFY(m_planner.AskTable(8).contains("ddee03"));

    m_planner.SignInAs("leerkracht", "krijtbord");
    QVERIFY(m_planner.AskTable(8, "0", "0", lastRead).contains("for my eyes only"));
    QTest::qWait(1000);
    const QString now = Now();
    QVERIFY2(!m_planner.AskTable(8, "0", "0", now).contains("ddee03"), "nothing has changed");

    // The school that starts again can't know whether the student was the last who read the note.
    m_planner.Stop();
    QVERIFY(m_planner.Start());
    QVERIFY(m_planner.AskTable(8, "0", "0", now).contains("for my eyes only"));
}

// The teacher and the student sign in on one planner, which read the agenda after the note was written.
void SampleSchoolTest::AStudentsPrivateNoteIsHisAlone()
{
    m_planner.SignInAs("leerling", "boekentas");
    const QString student = Values(m_planner.Ask("sign-in").body, "Student").value(0);
    QByteArray note = InfoUpload("00112233445566778899aabbccddee01", "dear diary");
    note.replace("<Text>", "<Category>7</Category><Text>");
    note.replace(">285<", ">17<").replace("<Creator>1", "<Creator>" + student.toLatin1());
    QCOMPARE(m_planner.Ask("upload", {}, note).body, QByteArray("<Succeeded>"));
    QTest::qWait(1000);
    const QString lastRead = Now();

    m_planner.SignInAs("leerkracht", "krijtbord");
    const QByteArray ofTeacher = m_planner.AskTable(8, "0", "0", lastRead, student);
    QVERIFY(ofTeacher.contains("ddee01") && ofTeacher.contains("<Deleted>") && !ofTeacher.contains("dear diary"));
    m_planner.SignInAs("leerling", "boekentas");
    QVERIFY(m_planner.AskTable(8, "0", "0", lastRead, student).contains("dear diary"));

    QTest::qWait(1000);
    const QString now = Now();
    QVERIFY2(!m_planner.AskTable(8, "0", "0", now, student).contains("ddee01"), "nothing has changed");
}

void SampleSchoolTest::ReadsExternalAssignmentsIn()
{
    const QByteArray first = m_planner.Ask("external", {"5001"}).body;
    QCOMPARE(Values(first, "NewData") + Values(first, "IsFinished"), QStringList({"1", "1"}));
    QCOMPARE(Values(m_planner.AskTable(8), "Opdracht").size(), 2);
    for (const char* const isFinished : {"0", "1"})
        QCOMPARE(Values(m_planner.Ask("external", {"5001&CheckFinished"}).body, "IsFinished"), QStringList(isFinished));

    // What the teacher has written in a test stays when she asks again.
    const QByteArray test = Values(m_planner.AskTable(8), "GlobalID").last().toLatin1();
    QCOMPARE(m_planner.Ask("upload", {}, InfoUpload(test, "hoofdstuk 3")).body, QByteArray("<Succeeded>"));
    QCOMPARE(Values(m_planner.Ask("external", {"5001"}).body, "NewData"), QStringList("0"));
    QVERIFY(m_planner.AskTable(8).contains("hoofdstuk 3"));
}

void SampleSchoolTest::OffersAnInstallerToOlderPlanners()
{
    const QByteArray ownPath = QCoreApplication::applicationFilePath().toUtf8();
    QVERIFY(m_planner.Command("installer 2.0.10 " + ownPath));
    const PlannerStandIn::Answer answer = m_planner.Ask("setup", {"2.0.9", ""});
    QVERIFY(answer.head.contains("Zadeve-Version: 2.0.10\r\n"));
    QVERIFY(answer.head.contains("filename=test_sample_school\r\n"));
    QVERIFY(answer.body.startsWith("\x7f"
                                   "ELF"));
    for (const char* const waiting : {"2.0.10", "2.1"})
        QVERIFY(m_planner.Ask("setup", {"2.0.9", waiting}).head.contains("Content-Type: text/html"));
}

void SampleSchoolTest::Fails_data()
{
    QTest::addColumn<int>("status");
    QTest::addColumn<bool>("isWhole");
    QTest::addColumn<QByteArray>("content");
    QTest::newRow("401") << 401 << true << QByteArray();
    QTest::newRow("500") << 500 << true << QByteArray();
    QTest::newRow("cut") << 200 << false << QByteArray();
    QTest::newRow("reset-early") << 0 << false << QByteArray();
    QTest::newRow("gzip") << 200 << false << QByteArray();
    QTest::newRow("sign-out") << 200 << true << QByteArray("<Error>21fUZ</Error>");
    QTest::newRow("file-name") << 200 << true << QByteArray("filename=../PrintZadeve.txt");
}

void SampleSchoolTest::Fails()
{
    QFETCH(int, status);
    QFETCH(bool, isWhole);
    QFETCH(QByteArray, content);
    const QStringList catalogue{"21", "0", "0", "0", "2", "0", {}};
    QVERIFY(m_planner.Command(QByteArray("fail ") + QTest::currentDataTag() + "@kwotel:1"));
    QVERIFY(!Values(m_planner.Ask("sign-in").body, "Teacher").isEmpty());

    const PlannerStandIn::Answer answer = m_planner.Ask("kwotel", catalogue);
    QCOMPARE(answer.status, status);
    QCOMPARE(answer.isWhole, isWhole);
    QVERIFY((answer.head + answer.body).contains(content));
    QVERIFY(m_planner.Ask("kwotel", catalogue).head.contains("filename=PrintZadeve.txt"));
}

ZN_TEST(SampleSchoolTest)
#include "SampleSchoolTest.moc"
