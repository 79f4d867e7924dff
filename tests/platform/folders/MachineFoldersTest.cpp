#include "platform/folders/MachineFolders.h"
#include "support/TestMain.h"

#include <QTemporaryDir>
#include <QtTest>

#include <sys/stat.h>

class MachineFoldersTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void SharedFoldersAreOpenToAllWhateverTheUmask();
    void AFileInTheWayIsAFailure();
};

namespace {

int ModeOf(const QString& path)
{
    struct stat status = {};
    return stat(QFile::encodeName(path).constData(), &status) == 0 ? status.st_mode & 07777 : -1;
}

} // namespace

void MachineFoldersTest::SharedFoldersAreOpenToAllWhateverTheUmask()
{
    const QTemporaryDir root;
    const int rootMode = ModeOf(root.path());
    const mode_t old = umask(077);
    const bool made = MakeSharedFolder(root.filePath("common/Zenta/"));
    umask(old);

    QVERIFY(made);
    QCOMPARE(ModeOf(root.filePath("common")), 01777);
    QCOMPARE(ModeOf(root.filePath("common/Zenta")), 01777);
    QCOMPARE(ModeOf(root.path()), rootMode);
    QVERIFY(MakeSharedFolder(root.filePath("common/Zenta")));
}

void MachineFoldersTest::AFileInTheWayIsAFailure()
{
    const QTemporaryDir root;
    QFile file(root.filePath("common"));
    QVERIFY(file.open(QFile::WriteOnly));
    QVERIFY(!MakeSharedFolder(root.filePath("common")));
    QVERIFY(!MakeSharedFolder(root.filePath("common/Zenta")));
}

ZN_TEST(MachineFoldersTest)
#include "MachineFoldersTest.moc"
