#include "platform/folders/SharedFolders.h"
#include "support/TestMain.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <QTest>

#include <sys/stat.h>
#include <unistd.h>

class SharedFoldersTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void SharedFoldersAreOpenToAllWhateverTheUmask();
    void AFileInTheWayIsAFailure();
    void OnlyTheCommonFolderMayBeALink();
    void AFolderWithAnythingOfAnotherAccountIsNotOwn_data();
    void AFolderWithAnythingOfAnotherAccountIsNotOwn();
};

namespace {

int ModeOf(const QString& path)
{
    struct stat status = {};
    return stat(QFile::encodeName(path).constData(), &status) == 0 ? status.st_mode & 07777 : -1;
}

} // namespace

void SharedFoldersTest::SharedFoldersAreOpenToAllWhateverTheUmask()
{
    const QTemporaryDir root;
    const QString common = root.filePath("common");
    const int rootMode = ModeOf(root.path());
    const mode_t old = umask(077);
    const bool made = MakeSharedFolder(common + "/Zenta/", common);
    umask(old);

    QVERIFY(made);
    QCOMPARE(ModeOf(common), 01777);
    QCOMPARE(ModeOf(common + "/Zenta"), 01777);
    QCOMPARE(ModeOf(root.path()), rootMode);
    QVERIFY(MakeSharedFolder(common + "/Zenta", common));
    QVERIFY(!MakeSharedFolder(common + "/../beside", common));
}

void SharedFoldersTest::AFileInTheWayIsAFailure()
{
    const QTemporaryDir root;
    const QString common = root.filePath("common");
    QVERIFY(QFile(common).open(QFile::WriteOnly));
    QVERIFY(!MakeSharedFolder(common, common));
    QVERIFY(!MakeSharedFolder(common + "/Zenta", common));
    QVERIFY(!IsOwnSharedFolder(common + "/Zenta", common));
}

void SharedFoldersTest::OnlyTheCommonFolderMayBeALink()
{
    const QTemporaryDir root;
    const QTemporaryDir disk;
    const QTemporaryDir victim;
    const QString common = root.filePath("common");
    QVERIFY(QFile::link(disk.path(), common));
    QVERIFY(MakeSharedFolder(common + "/school", common));
    QVERIFY(IsOwnSharedFolder(common + "/school", common));

    QVERIFY(QFile::link(victim.path(), common + "/link"));
    for (const QString& path : {QString(common + "/link"), QString(common + "/link/below")}) {
        QVERIFY(!MakeSharedFolder(path, common));
        QVERIFY(!TakeSharedFolder(path, common));
        QVERIFY(!IsOwnSharedFolder(path, common));
    }
    QVERIFY(QDir(victim.path()).isEmpty());
    QCOMPARE(ModeOf(victim.path()), 0700);
}

void SharedFoldersTest::AFolderWithAnythingOfAnotherAccountIsNotOwn_data()
{
    QTest::addColumn<QString>("theirs");
    for (const char* name : {".", "Zenta", "Zenta/4711", "Zenta/4711/.file"})
        QTest::newRow(name) << name;
}

void SharedFoldersTest::AFolderWithAnythingOfAnotherAccountIsNotOwn()
{
    if (geteuid() != 0)
        QSKIP("Only root can give a file to somebody else");
    QFETCH(QString, theirs);
    const QTemporaryDir common;
    const QString school = common.filePath("Zenta/4711");
    QVERIFY(MakeSharedFolder(school, common.path()) && QFile(school + "/.file").open(QFile::WriteOnly));
    QVERIFY(IsOwnSharedFolder(school, common.path()));
    QCOMPARE(chown(QFile::encodeName(common.filePath(theirs)).constData(), 12345, 12345), 0);
    QVERIFY(!IsOwnSharedFolder(school, common.path()));
}

ZN_TEST(SharedFoldersTest)
#include "SharedFoldersTest.moc"
