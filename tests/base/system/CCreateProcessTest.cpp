#include "base/core/UserHooks.h"
#include "base/system/CCreateProcess.h"
#include "support/TestMain.h"

#include <QFile>
#include <QTemporaryDir>
#include <QTest>
#include <QUrl>

class CCreateProcessTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void SplitsCommandLines_data();
    void SplitsCommandLines();
    void RunsAProgram();
    void AMissingProgramDoesNotStart();
    void OpensFilesAndAddresses_data();
    void OpensFilesAndAddresses();
};

void CCreateProcessTest::SplitsCommandLines_data()
{
    QTest::addColumn<QString>("line");
    QTest::addColumn<QStringList>("arguments");

    QTest::newRow("nothing") << "" << QStringList();
    QTest::newRow("spaces") << "  " << QStringList();
    QTest::newRow("quotes") << "a \"b c\" \"\" d" << QStringList{"a", "b c", "", "d"};
    QTest::newRow("text before a quote ends") << "a\"b\"c" << QStringList{"a", "b", "c"};
    QTest::newRow("open quote") << "a\\\tb \"c d" << QStringList{"a\\\tb", "c d"};
}

void CCreateProcessTest::SplitsCommandLines()
{
    QFETCH(QString, line);
    QStringList list;
    CCreateProcess::BuildArgumentList(line, list);
    QTEST(list, "arguments");
}

void CCreateProcessTest::RunsAProgram()
{
    const QTemporaryDir folder;
    const auto write = [&](const char* name, const QByteArray& text) {
        QFile file(folder.filePath(name));
        return file.open(QFile::WriteOnly) && file.write(text) == text.size();
    };
    QVERIFY(write("in", "typed"));
    QVERIFY(write("out", "a longer text that was there before"));

    CCreateProcess process;
    QCOMPARE(process.WaitForFinished(0), 1);
    process.SetStandardInputFile(folder.path() + "\\in");
    process.SetStandardOutputFile(folder.filePath("out"));
    QVERIFY(process.Start("/bin\\sh", "-c \"cat; pwd; exit 3\"", folder.path()));
    QCOMPARE(process.WaitForFinished(-1), 1);
    QCOMPARE(process.GetExitCode(), 3);

    QFile out(folder.filePath("out"));
    QVERIFY(out.open(QFile::ReadOnly));
    QCOMPARE(out.readAll(), "typed" + QFile::encodeName(folder.path()) + '\n');
}

void CCreateProcessTest::AMissingProgramDoesNotStart()
{
    CCreateProcess process;
    QVERIFY(!process.Start("/nowhere/program", "", ""));
    QVERIFY(!process.StartDetached("/nowhere/program", "", ""));
}

void CCreateProcessTest::OpensFilesAndAddresses_data()
{
    QTest::addColumn<QString>("document");
    QTest::addColumn<QUrl>("url");

    QTest::newRow("path") << "/home/a b/list 50%.pdf" << QUrl::fromLocalFile("/home/a b/list 50%.pdf");
    QTest::newRow("drive") << "C:\\data\\file.pdf" << QUrl("file:///C:/data/file.pdf");
    QTest::newRow("address") << "mailto:a@b.test" << QUrl("mailto:a@b.test");
}

void CCreateProcessTest::OpensFilesAndAddresses()
{
    QFETCH(QString, document);
    QUrl opened;
    const UserHooks::Opener former = UserHooks::SetOpener([&](const QUrl& url) {
        opened = url;
        return true;
    });
    const bool isOpen = CCreateProcess().ShellOpen(document);
    UserHooks::SetOpener(former);
    QVERIFY(isOpen);
    QTEST(opened, "url");
}

ZN_TEST(CCreateProcessTest)
#include "CCreateProcessTest.moc"
