#include "base/files/TemporaryFiles.h"
#include "base/system/CExpandFilename.h"
#include "base/system/KnownFolders.h"
#include "support/TestMain.h"

#include <QTest>

class CExpandFilenameTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Expands_data();
    void Expands();
};

void CExpandFilenameTest::Expands_data()
{
    QTest::addColumn<QString>("path");
    QTest::addColumn<QString>("expanded");
    QTest::addColumn<bool>("seen");

    const QString common = GetKnownFolderPath(CKnownFolder::ProgramData);
    QTest::newRow("folder") << "%temp%x.txt" << GetTempDirectory() + "x.txt" << true;
    QTest::newRow("known name with a tail") << "%ProgramDataX%/a" << common + "/a" << true;
    QTest::newRow("unknown name") << "%FOO%\\a"
                                  << "%FOO%/a" << true;
    QTest::newRow("lone percent sign") << "50%"
                                       << "50%" << false;
    QTest::newRow("nothing here") << "%WINDIR%x"
                                  << "x" << true;
    QTest::newRow("one dot") << "C:\\a\\.\\b"
                             << "C:/a/b" << false;
    QTest::newRow("two dots") << "/a/b/../../c/../d.e"
                              << "/d.e" << false;
    QTest::newRow("above the root") << "/../a"
                                    << "/a" << false;
    QTest::newRow("relative") << "a/../b"
                              << "b" << false;
    QTest::newRow("above a relative path") << "../../a/../b"
                                           << "../../b" << false;
    QTest::newRow("dots at the ends") << "./a/.."
                                      << "./a/.." << false;
}

void CExpandFilenameTest::Expands()
{
    QFETCH(QString, path);
    QString expanded;
    QTEST(CExpandFilename().ExpandFilename(path, &expanded), "seen");
    QTEST(expanded, "expanded");
}

ZN_TEST(CExpandFilenameTest)
#include "CExpandFilenameTest.moc"
