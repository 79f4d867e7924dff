#include "planner/RunningPlanner.h"
#include "platform/folders/MachineFolders.h"
#include "report/definitions/reader/CPrintReadDef.h"
#include "support/TestMain.h"

#include <QFile>
#include <QTest>

#include <unistd.h>

// Tests the school's reports on a computer that colleagues share.
class SharedCatalogueTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void APlantedCatalogueIsNeverRead_data()
    {
        QTest::addColumn<bool>("isLink");
        QTest::newRow("a link") << true;
        QTest::newRow("a file of another account") << false;
    }

    void APlantedCatalogueIsNeverRead()
    {
        QFETCH(bool, isLink);
        if (!isLink && geteuid() != 0)
            QSKIP("Only root can give a file to somebody else");
        RunningPlanner planner;
        QVERIFY(planner.Start(RunningPlanner::Student));
        const QString shared = planner.Hub().GetCommonDataPath() + Name;
        const QString userFolder = planner.Hub().GetUserDataPath();
        const QByteArray schools = Read(shared);
        QVERIFY(shared.startsWith(CommonFolder()) && !schools.isEmpty());
        QVERIFY(CPrintReadDef().Open(shared));
        planner.End();

        const QByteArray planted = ";LastModified: 2099-01-01 00:00:00\n";
        QVERIFY(Write(userFolder + Name, planted) && QFile::remove(shared));
        if (isLink)
            QVERIFY(QFile::link(userFolder + Name, shared));
        else
            QVERIFY(Write(shared, planted) && chown(QFile::encodeName(shared).constData(), 12345, 12345) == 0);

        QVERIFY(planner.Start(RunningPlanner::Student));
        const QString folder = planner.Hub().GetCommonDataPath();
        QVERIFY2(folder.startsWith(userFolder + '/'), qPrintable(folder));
        QCOMPARE(Read(folder + Name), schools);
        QCOMPARE(Read(userFolder + Name), planted);
        // A colleague's file may also arrive between the choice of the folder and the reading.
        QVERIFY(!CPrintReadDef().Open(shared));
    }

private:
    static constexpr char Name[] = "/PrintZadeve.txt";

    static QByteArray Read(const QString& path)
    {
        QFile file(path);
        return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
    }
    static bool Write(const QString& path, const QByteArray& text)
    {
        QFile file(path);
        return file.open(QFile::WriteOnly) && file.write(text) == text.size();
    }
};

ZN_TEST(SharedCatalogueTest)
#include "SharedCatalogueTest.moc"
