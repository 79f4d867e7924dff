#include "store/rows/CUploadedTableLite.h"
#include "store/support/TestDatabase.h"
#include "support/TestMain.h"

#include <future>

using namespace Zadeve;

namespace {

// Gives every column of a row a value of its own.
class CRowFiller
{
public:
    void ID(const char*, int& id) { id = ++m_next; }
    template<class T> void Ref(const char*, CObjectOrID<T>& reference) { reference.SetID(++m_next); }
    template<class T> void RefOrZero(const char*, CObjectOrID<T>& reference) { reference.SetID(++m_next); }
    void ID64(const char*, std::int64_t& id) { id = 5000000000 + ++m_next; }
    void Bits64(const char*, std::optional<std::uint64_t>& bits) { bits = 0x8000000000000001u; }
    void Int(const char*, int& value) { value = ++m_next; }
    void IntOrMinusOne(const char*, int& value) { value = ++m_next; }
    void Date(const char*, COleDateTime& time) { time = COleDateTime(2026, 9, ++m_next, 8, 30, 15); }
    void Text(const char*, QCString& text) { text = QString::fromUtf8("\"Toets\" 'é' 漢 %1").arg(++m_next); }
    void Guid(const char*, CGuid& guid) { guid = CGuid::New(); }
    void Color(const char*, QColor& color) { color = QColor(1, 2, ++m_next); }
    void Validity(CValidItemDate& validity)
    {
        validity = {COleDateTime(2026, 9, 1, 0, 0, 0), COleDateTime(2027, 7, 31, 0, 0, 0)};
    }

private:
    int m_next = 0;
};

QString Dump(TestDatabase& db, const CTable& table)
{
    return db.Read(QString("SELECT quote(%1) FROM %2;").arg(table.columns.join(") || ', ' || quote("), table.name))
        .toString();
}

template<class Row, TableNumber Number> void WritesAndReads(TestDatabase& db)
{
    const CTable& table = *FindTable(Number);
    CTableLite<Row, Number> access;
    CRowFiller filler;
    Row row;
    Row::VisitColumns(row, filler);
    QVERIFY(access.WriteRow(row));
    const QString stored = Dump(db, table);
    QVERIFY2(!stored.isEmpty() && !stored.contains("NULL"), qPrintable(table.name + ": " + stored));

    const std::vector<Row> rows = access.LoadRows();
    QCOMPARE(rows.size(), std::size_t(1));
    QVERIFY(db.Execute(QString("DELETE FROM %1;").arg(table.name)));
    QVERIFY(access.WriteRow(rows[0]));
    QCOMPARE(Dump(db, table), stored);
}

constexpr CUserNoQObject teacher{UserType::Teacher, 7, NoID};
constexpr CUserNoQObject student{UserType::Student, 17, NoID};

using Infos = CUploadedTableLite<CInfoRow, TableNumber::Info>;

CInfoRow MakeInfo(const QString& text, const CUserNoQObject& creator = teacher, int changedMode = ChangedMode::Changed)
{
    CInfoRow row;
    row.globalID = CGuid::New();
    row.text = text;
    row.creator = creator;
    row.changedMode = changedMode;
    return row;
}

// Begins an upload and returns the texts of the infos that it takes.
QStringList Upload(const CUserNoQObject& login)
{
    Infos infos;
    if (!infos.SelectChanged(login))
        return {"failed"};
    QStringList texts;
    CInfoRow row;
    int result = 0;
    while ((result = infos.FetchRow(row)) == ZnSqLite::Row)
        texts.append(row.text);
    texts.sort();
    return result == ZnSqLite::Done ? texts : QStringList("failed");
}

} // namespace

class RowsTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void EveryTableReadsWhatItWrote()
    {
        TestDatabase db;
        WritesAndReads<CStudentRow, TableNumber::Student>(db);
        WritesAndReads<CStudentClassItem, TableNumber::StudentClass>(db);
        WritesAndReads<CClassRow, TableNumber::Class>(db);
        WritesAndReads<CCourseTable, TableNumber::Course>(db);
        WritesAndReads<CCourseItem, TableNumber::CourseItem>(db);
        WritesAndReads<CCourseRoomItem, TableNumber::CourseRoom>(db);
        WritesAndReads<CCourseScheduleItem, TableNumber::CourseSchedule>(db);
        WritesAndReads<CInfoRow, TableNumber::Info>(db);
        WritesAndReads<CInfoCategoryRow, TableNumber::InfoCategory>(db);
        WritesAndReads<CKwotelClassRow, TableNumber::KwotelClass>(db);
        WritesAndReads<CRoomRow, TableNumber::Room>(db);
        WritesAndReads<CSubjectRow, TableNumber::Subject>(db);
        WritesAndReads<CTeacherRow, TableNumber::Teacher>(db);
        WritesAndReads<CWeekTime, TableNumber::WeekTime>(db);
        WritesAndReads<CWeekTimeDay, TableNumber::WeekTimeDay>(db);
        WritesAndReads<CWeekTimeHour, TableNumber::WeekTimeHour>(db);
        WritesAndReads<CInfoLinkRow, TableNumber::InfoLink>(db);
        WritesAndReads<CWeekCount, TableNumber::WeekCount>(db);
        WritesAndReads<CCurrentWeek, TableNumber::CurrentWeek>(db);
        WritesAndReads<CStudentCourse, TableNumber::StudentCourse>(db);
        WritesAndReads<CUserStudent, TableNumber::UserStudent>(db);
        WritesAndReads<CAbsentRegistrationRow, TableNumber::AbsentRegistration>(db);
        WritesAndReads<CAbsentTypeRow, TableNumber::AbsentType>(db);
        WritesAndReads<CStudentCourseSchedule, TableNumber::StudentCourseSchedule>(db);
        WritesAndReads<CInfoColorRow, TableNumber::InfoColor>(db);
        WritesAndReads<CCourseColorRow, TableNumber::CourseColor>(db);
        WritesAndReads<CDefaultInfoRow, TableNumber::DefaultInfo>(db);
    }

    void NothingIsNull()
    {
        TestDatabase db;
        CInfoRow row;
        row.globalID = CGuid::New();
        QVERIFY(Infos().WriteRow(row));
        QCOMPARE(db.Read("SELECT coalesce(CourseSchedule, ScheduleID, Opdracht, "
                         "Date, Category, Text, Creator, Deleted, 'none') FROM Info;")
                     .toString(),
            QString("none"));
        row = Infos().LoadRows().at(0);
        QCOMPARE(row.scheduleID, NoScheduleID);
        QCOMPARE(row.creator.id, NoID);
        QVERIFY(row.category.IsNone());
        QVERIFY(row.start.IsNull());
        QCOMPARE(row.text, QString(""));
    }

    void SendsEachChangeUntilItIsConfirmed()
    {
        TestDatabase db;
        Infos infos;
        CInfoRow edited = MakeInfo("edited");
        QVERIFY(infos.WriteRow(edited));
        QVERIFY(infos.WriteReceivedRow(MakeInfo("sent", teacher, ChangedMode::Sent)));
        QVERIFY(db.Execute("INSERT INTO Info (GlobalID, Text) VALUES ('x', 'never marked');"));
        QCOMPARE(Upload(teacher), QStringList("edited"));
        // That upload failed; meanwhile the teacher goes on.
        QVERIFY(infos.WriteRow(MakeInfo("new")));
        QCOMPARE(Upload(teacher), QStringList({"edited", "new"}));
        edited.text = "edited again";
        QVERIFY(infos.WriteRow(edited));
        QVERIFY(infos.MarkUploaded());
        QCOMPARE(Upload(teacher), QStringList("edited again"));
        QVERIFY(infos.MarkUploaded());
        QCOMPARE(Upload(teacher), QStringList());
    }

    void AStudentSendsOnlyHisOwn()
    {
        TestDatabase db;
        Infos infos;
        QVERIFY(infos.WriteRow(MakeInfo("teacher's")));
        QVERIFY(infos.WriteRow(MakeInfo("student's", student)));
        QCOMPARE(Upload(teacher).size(), 2);
        QCOMPARE(Upload(student), QStringList("student's"));
        QVERIFY(infos.MarkUploaded());
        QCOMPARE(Upload(teacher), QStringList("teacher's"));
    }

    void MarksAtOnceDuringASynchronisation()
    {
        TestDatabase db;
        db.BeginThreaded();
        QVERIFY(Infos().WriteRow(MakeInfo("queued")));
        QCOMPARE(Upload(teacher), QStringList("queued"));
        db.EndThreaded();
    }

    void AReceivedRowReplacesOnlyWhatWasSent()
    {
        TestDatabase db;
        Infos infos;
        CInfoRow row = MakeInfo("typed here");
        QVERIFY(infos.WriteRow(row));
        row.text = "older";
        row.changedMode = ChangedMode::Sent;
        QVERIFY(infos.WriteReceivedRow(row));
        QCOMPARE(db.Read("SELECT Text FROM Info;").toString(), QString("typed here"));
        Upload(teacher);
        QVERIFY(infos.WriteReceivedRow(row));
        QCOMPARE(db.Read("SELECT Text FROM Info;").toString(), QString("typed here"));
        QVERIFY(infos.MarkUploaded());
        QVERIFY(infos.WriteReceivedRow(row));
        QCOMPARE(db.Read("SELECT Text FROM Info;").toString(), QString("older"));

        // A registration is also matched by its lesson, because the web service may give it another global id.
        CTableLite<CAbsentRegistrationRow, TableNumber::AbsentRegistration> registrations;
        CAbsentRegistrationRow registration;
        registration.globalID = CGuid::New();
        registration.student.SetID(1);
        registration.type.SetID(2);
        registration.course = 3;
        registration.teacher = 4;
        registration.registrationTime = COleDateTime(2026, 9, 1, 8, 30, 0);
        QVERIFY(registrations.WriteRow(registration));
        registration.globalID = CGuid::New();
        registration.type.SetID(9);
        registration.changedMode = ChangedMode::Sent;
        QVERIFY(registrations.WriteReceivedRow(registration));
        QCOMPARE(db.Read("SELECT group_concat(Type) FROM AbsentRegistration;").toString(), QString("2"));
    }

    // The import checks only once for unsent rows, but the teacher goes on typing meanwhile.
    void AReceivedRowSparesWhatIsTypedDuringTheImport()
    {
        TestDatabase db;
        Infos infos;
        CInfoRow row = MakeInfo("received", teacher, ChangedMode::Sent);
        db.BeginThreaded();
        QVERIFY(db.Execute("BEGIN TRANSACTION"));
        QVERIFY(infos.WriteReceivedRow(row));
        db.WaitForExecuter();
        CInfoRow typed = row;
        typed.text = "typed";
        typed.changedMode = ChangedMode::Changed;
        QVERIFY(std::async(std::launch::async, [&typed] { return Infos().WriteRow(typed); }).get());
        QVERIFY(infos.WriteReceivedRow(row));
        QVERIFY(db.Execute("END TRANSACTION"));
        db.EndThreaded();
        QCOMPARE(db.Read("SELECT Text FROM Info;").toString(), QString("typed"));
    }

    void WritesValuesForTexts()
    {
        const COleDateTime from(2016, 9, 1, 0, 0, 0);
        QCOMPARE(CLiteAccessor::DateTimeToSql(from), QString("42614."));
        QCOMPARE(CLiteAccessor::DateTimeToSql(COleDateTime(2016, 9, 1, 12, 0, 0)), QString("42614.5"));
        QCOMPARE(CLiteAccessor::DateTimeToSql({}), QString("NULL"));
        QCOMPARE(CLiteAccessor::ValidAtClause("Info", from),
            QString("(Info.ValidFrom <= 42614. AND (Info.ValidTo is null OR 42614. <= Info.ValidTo))"));
        const CValidItemDate range(from, {});
        QCOMPARE(CLiteAccessor::ValidRangeClause("", range),
            QString("(ValidFrom <= NULL AND (ValidTo is null OR 42614. <= ValidTo))"));

        QCOMPARE(CStringConverter::IDToText(NoID), QString("NULL"));
        QCOMPARE(CStringConverter::Latin1ToText("caf\xE9"), CStringConverter::WidePtrToText(u"café"));
        QCOMPARE(CStringConverter::Latin1PtrToText("caf\xE9"), QString("café"));
        QCOMPARE(CStringConverter::Int64IDToText(5000000000), QString("5000000000"));
        QCOMPARE(CStringConverter::DateTimeToStamp(from), QString("20160901000000"));
        const CGuid guid = CGuid::New();
        QCOMPARE(CStringConverter::HexTextToGuid(CStringConverter::GuidToText(guid)), guid);
        QVERIFY(!CStringConverter::TextToOptionalUInt64(""));
        QCOMPARE(CStringConverter::TextToOptionalUInt64("18446744073709551615").value_or(0), ~std::uint64_t(0));
    }
};

ZN_TEST(RowsTest)
#include "RowsTest.moc"
