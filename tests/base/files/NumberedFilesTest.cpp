#include "base/files/NumberedFiles.h"
#include "support/TestMain.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <QTest>

class NumberedFilesTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void StopsAtTheFirstGap();
};

void NumberedFilesTest::StopsAtTheFirstGap()
{
    const QTemporaryDir folder;
    const QDir files(folder.path());
    for (const char* name : {"log0", "log1", "log3", "log"})
        QVERIFY(QFile(files.filePath(name)).open(QIODevice::WriteOnly));
    DeleteNumberedFiles(ToZnChars(folder.path()), u"log");
    QCOMPARE(files.entryList(QDir::Files), (QStringList{"log", "log3"}));
}

ZN_TEST(NumberedFilesTest)
#include "NumberedFilesTest.moc"
