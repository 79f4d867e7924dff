#include "base/strings/CGuid.h"
#include "support/TestMain.h"
#include "sync/support/SignedInPlanner.h"
#include "sync/tables/UploadChanges.h"

#include <QRandomGenerator>
#include <QXmlStreamReader>

// A planner that is killed again and again, at a school whose service fails at random.
namespace {

constexpr int Kills = 50;

// The tables that the planner writes, and the column with the id of the save.
const QMap<QString, QString> IdColumns{{"Info", "GlobalID"}, {"AbsentRegistration", "GlobalID"},
    {"InfoColor", "InfoID"}};

// Each row is written as "table id".
using Rows = QSet<QString>;

Rows ReadStored(const QString& path, const QString& condition)
{
    CZadeveSqLiteDB store;
    Rows rows;
    if (!store.Open(path))
        return {"the file doesn't open"};
    for (const QString& table : IdColumns.keys()) {
        ZnSqLite::CSqLiteStatement statement;
        store.Prepare(QStringLiteral("SELECT %1 FROM %2 WHERE %3;").arg(IdColumns[table], table, condition), statement);
        while (statement.Step()) {
            CGuid id;
            id.FromCompactString(statement.GetString(0).toStdU16String().c_str());
            rows += table + ' ' + id.ToHexBytes();
        }
    }
    return rows;
}

QStringList ReadUploaded(const SampleSchool& school)
{
    QStringList rows;
    QString table;
    for (QXmlStreamReader xml(school.ReadStateFile("uploads.xml")); !xml.atEnd();) {
        if (xml.readNext() != QXmlStreamReader::StartElement)
            continue;
        if (xml.name() == "Name")
            table = xml.readElementText();
        else if (xml.name() == IdColumns.value(table))
            rows += table + ' ' + xml.readElementText();
    }
    return rows;
}

Rows ToSet(const QStringList& rows)
{
    return {rows.begin(), rows.end()};
}

// Runs a planner, kills it, and returns the rows of the saves that it had completed.
Rows RunAndKill(const QString& path)
{
    QProcess planner;
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    // The killed planner never gets to remove its temporary files.
    environment.insert("TMPDIR", QFileInfo(path).path());
    planner.setProcessEnvironment(environment);
    planner.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    planner.start(QCoreApplication::applicationDirPath() + "/headless-planner", {path});
    if (!planner.waitForReadyRead(60000) || planner.waitForFinished(QRandomGenerator::global()->bounded(1200)))
        return {"the planner ended by itself"};
    planner.kill();
    planner.waitForFinished();

    Rows rows;
    while (planner.canReadLine()) {
        const QString id = QString::fromLatin1(planner.readLine().trimmed());
        for (const QString& table : IdColumns.keys())
            rows += table + ' ' + id;
    }
    return rows;
}

} // namespace

class NothingIsLostTest : public QObject
{
    Q_OBJECT
private Q_SLOTS:
    void TheServiceGetsEverySavedRowOnce();
};

void NothingIsLostTest::TheServiceGetsEverySavedRowOnce()
{
    SampleSchool school;
    QVERIFY(school.Start());
    SignedInPlanner planner;
    QVERIFY(planner.Synchronize().failed.isEmpty());
    const QString path = planner.store.GetPath();
    planner.store.Close();

    for (const QByteArray fault : {"500", "cut", "reset", "reset-early", "refuse"})
        QVERIFY(school.Command("fail " + fault + "@upload:0.1"));
    for (const QByteArray fault : {"silence@upload", "cut@zadeve", "gzip@zadeve", "reset@kwotel", "404@schedule"})
        QVERIFY(school.Command("fail " + fault + ":0.05"));

    Rows saved;
    for (int i = 0; i < Kills; ++i) {
        saved += RunAndKill(path) + ReadStored(path, "ChangedMode < 2");
        const Rows stored = ReadStored(path, "1");
        QCOMPARE((saved - stored).values(), QStringList());
        // This is checked now, before a download can bring back what was sent and never saved.
        QCOMPARE((ToSet(ReadUploaded(school)) - stored).values(), QStringList());
    }
    QVERIFY(!ReadUploaded(school).isEmpty());

    QVERIFY(school.Command("fail none"));
    QVERIFY(planner.store.Open(path));
    QVERIFY(UploadChanges(planner.store, planner.host.identity.login) != SyncResult::Failed);
    const QStringList uploaded = ReadUploaded(school);
    QCOMPARE((saved - ToSet(uploaded)).values(), QStringList());
    QCOMPARE(ToSet(uploaded).size(), uploaded.size());
}

ZN_TEST(NothingIsLostTest)
#include "NothingIsLostTest.moc"
