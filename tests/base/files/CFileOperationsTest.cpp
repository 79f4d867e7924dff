#include "base/core/UserHooks.h"
#include "base/files/CFileErrorData.h"
#include "base/files/CFileInfo.h"
#include "base/files/CFileOperations.h"
#include "base/files/CFindFile.h"
#include "base/files/TemporaryFiles.h"
#include "platform/folders/MachineFolders.h"
#include "support/FullDisk.h"
#include "support/TestMain.h"

#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QScopeGuard>
#include <QTemporaryDir>
#include <QTest>

namespace {

// Answers as a user would, and keeps the questions.
class Operations : public CFileOperations
{
public:
    explicit Operations(QList<int> answers = {}) : m_answers(answers) {}

    int ShowMessage(const QString& text, int flags) override
    {
        questions.append(text + '|' + QString::number(flags, 16));
        return m_answers.isEmpty() ? int(UserHooks::Abort) : m_answers.takeFirst();
    }

    QStringList questions;

private:
    QList<int> m_answers;
};

} // namespace

class CFileOperationsTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void init();
    void Finds_data();
    void Finds();
    void CutsNames_data();
    void CutsNames();
    void MakesFolders();
    void Moves();
    void ACopyOfAPrivateFileIsPrivate();
    void ACopyThatFindsNoRoomFails();
    void CopiesFolders();
    void EmptiesFolders();
    void TemporaryNames();
    void DescribesFailures();

private:
    QString Make(const QString& name, const QByteArray& content = {});
    QByteArray Read(const QString& name);

    std::unique_ptr<QTemporaryDir> m_folder;
};

void CFileOperationsTest::init()
{
    m_folder = std::make_unique<QTemporaryDir>();
}

QString CFileOperationsTest::Make(const QString& name, const QByteArray& content)
{
    const QString path = m_folder->filePath(name);
    QFile file(path);
    if (!CreateDirectoryPath(path) || !file.open(QIODevice::WriteOnly) || file.write(content) != content.size())
        qFatal("Can't write a file for the test");
    return path;
}

QByteArray CFileOperationsTest::Read(const QString& name)
{
    QFile file(m_folder->filePath(name));
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

void CFileOperationsTest::Finds_data()
{
    QTest::addColumn<QString>("pattern");
    QTest::addColumn<QStringList>("names");
    QTest::newRow("pattern") << "/*.txt" << QStringList({"A.txt", "a.txt", "a[1].txt", "sub.txt"});
    QTest::newRow("every entry") << "\\"
                                 << QStringList({".", "..", ".hidden", "A.txt", "a.txt", "a[1].txt", "sub.txt"});
    QTest::newRow("exact first") << "/a.txt" << QStringList("a.txt");
    QTest::newRow("other case") << "/SUB.TXT" << QStringList("sub.txt");
    QTest::newRow("brackets") << "/a[1].txt" << QStringList("a[1].txt");
    QTest::newRow("hidden") << "/.hidden" << QStringList(".hidden");
    QTest::newRow("missing") << "/b*" << QStringList();
    QTest::newRow("missing folder") << "/none/*" << QStringList();
}

void CFileOperationsTest::Finds()
{
    for (const char* name : {"a.txt", "A.txt", "a[1].txt", ".hidden", "sub.txt/file"})
        Make(name);
    QVERIFY(QFile::link(m_folder->filePath("a.txt"), m_folder->filePath("link.txt")));
    QFETCH(QString, pattern);
    QStringList names;
    CFindFile find;
    QVERIFY(!find.HasEntry() && !find.FindNext());
    for (bool found = find.FindFirst(m_folder->path() + pattern); found; found = find.FindNext())
        names.append(find.GetFileName());
    names.sort();
    QTEST(names, "names");
}

void CFileOperationsTest::CutsNames_data()
{
    QTest::addColumn<QString>("path");
    QTest::addColumn<QString>("name");
    QTest::addColumn<QString>("title");
    QTest::addColumn<QString>("companion");
    QTest::newRow("both separators") << "a.b/c\\d.tar.gz"
                                     << "d.tar.gz"
                                     << "d.tar"
                                     << "a.b/c/.d.tar.gz.info";
    QTest::newRow("no extension") << "\\a.b\\file"
                                  << "file"
                                  << "file"
                                  << "/a.b/.file.info";
    QTest::newRow("no folder") << "plan.xml"
                               << "plan.xml"
                               << "plan"
                               << ".plan.xml.info";
    QTest::newRow("hidden") << "/.hidden"
                            << ".hidden"
                            << ""
                            << "/..hidden.info";
}

void CFileOperationsTest::CutsNames()
{
    QFETCH(QString, path);
    for (const bool ownParsing : {false, true}) {
        const CFileInfo info(path, ownParsing);
        QTEST(QString(info.GetFileName()), "name");
        QTEST(QString(info.GetFileTitle()), "title");
    }
    QTEST(QString(GetInfoFileName(path)), "companion");
}

void CFileOperationsTest::MakesFolders()
{
    const QString file = Make("file");
    QVERIFY(CreateDirectoryPath(m_folder->path() + "\\a/b\\c.txt"));
    QVERIFY(QFileInfo(m_folder->filePath("a/b")).isDir());
    QVERIFY(CreateDirectoryTree(m_folder->filePath("a/b")));
    QVERIFY(!CreateDirectoryTree(file));
    QVERIFY(!CreateDirectoryPath(file + "/below/it"));

    const QString shared = CommonFolder() + "/test-operations/school";
    QVERIFY(CreateDirectoryTree(shared));
    QVERIFY(QFileInfo(shared).permission(QFile::WriteOther));
    QVERIFY(QDir(CommonFolder() + "/test-operations").removeRecursively());
}

void CFileOperationsTest::Moves()
{
    const QString from = Make("from", "new");
    const QString to = Make("to", "old");
    QVERIFY(!MoveFileCompat(from, to, 0));
    QCOMPARE(Read("to"), QByteArray("old"));
    QVERIFY(MoveFileCompat(from, to, ReplaceExisting));
    QCOMPARE(Read("to"), QByteArray("new"));
    QVERIFY(!QFile::exists(from));
    QVERIFY(!MoveFileCompat(from, to, ReplaceExisting));
    QCOMPARE(Read("to"), QByteArray("new"));
}

void CFileOperationsTest::ACopyOfAPrivateFileIsPrivate()
{
    const QString secret = Make("secret");
    QVERIFY(QFile::setPermissions(secret, QFile::ReadOwner | QFile::WriteOwner));
    const QFile::Permissions mode = QFile::permissions(secret);
    const std::pair<QString, QString> copies[] = {{secret, m_folder->filePath("new")}, {secret, Make("replaced")},
        {Make("public"), secret}};
    for (const auto& [source, target] : copies) {
        QVERIFY(Operations().CopyFileRetry(source, target, false, {}));
        QCOMPARE(QFile::permissions(target), mode);
    }
}

void CFileOperationsTest::ACopyThatFindsNoRoomFails()
{
    const QString source = Make("source", QByteArray(10000, 'n'));
    const QString target = Make("target", "old");
    {
        const FullDisk full(9000);
        QVERIFY(!Operations().CopyFileRetry(source, target, false, {}));
        QVERIFY(!Operations().CopyFileRetry(source, m_folder->filePath("new"), true, {}));
    }
    QCOMPARE(Read("target"), QByteArray("old"));
}

void CFileOperationsTest::CopiesFolders()
{
    Make("source/plain", "1");
    Make("source/b.txt", "2");
    Make("source/folder/inner");
    Make("target/b.txt", "old");
    const QString source = m_folder->filePath("source");
    const QString target = m_folder->filePath("target");
    QVERIFY(Operations().CopyDirectoryFiles(source, target, {}, {}));
    QCOMPARE(Read("target/plain"), QByteArray("1"));
    QCOMPARE(Read("target/b.txt"), QByteArray("2"));
    QVERIFY(!QFile::exists(target + "/folder"));

    // A folder with a dot can't be copied as a file.
    Make("source/folder.d/inner");
    QVERIFY(!Operations().CopyDirectoryFiles(source, target, {}, {}));
    Operations patient({UserHooks::Retry, UserHooks::Ignore});
    QVERIFY(patient.CopyDirectoryFiles(source, target, {}, "No: %1"));
    const QString question = "No: " + source + "/folder.d|32";
    QCOMPARE(patient.questions, QStringList({question, question}));

    Operations missing;
    QVERIFY(!missing.CopyDirectoryFiles(source + "/none", target, "None", {}));
    QCOMPARE(missing.questions, QStringList("None|10"));
    QVERIFY(!Operations().CopyFileRetry(source + "/plain", target + "/plain", true, {}));
}

void CFileOperationsTest::EmptiesFolders()
{
    Make("full/.hidden");
    Make("full/no dot");
    Make("full/sub/deep/file");
    Make("outside/kept");
    QVERIFY(QFile::link(m_folder->filePath("outside"), m_folder->filePath("full/link")));
    QVERIFY(QFile::link("nowhere", m_folder->filePath("full/broken")));
    QVERIFY(Operations().DeleteDirectoryContents(m_folder->filePath("full"), {}));
    QVERIFY(QDir(m_folder->filePath("full"))
                .isEmpty(QDir::AllEntries | QDir::Hidden | QDir::System | QDir::NoDotAndDotDot));
    QVERIFY(QFile::exists(m_folder->filePath("outside/kept")));
    QVERIFY(Operations().DeleteDirectoryContents(m_folder->filePath("missing"), {}));

    const auto goBack = qScopeGuard([former = QDir::currentPath()] { QDir::setCurrent(former); });
    QVERIFY(QDir::setCurrent(m_folder->filePath("outside")));
    QVERIFY(!Operations().DeleteDirectoryContents({}, {}));
    QVERIFY(QFile::exists("kept"));
}

void CFileOperationsTest::TemporaryNames()
{
    QString first;
    QString second;
    QVERIFY(GetTempFileNameInTemp(first, "~DTlonger") && GetTempFileNameInTemp(second, "~DT"));
    QVERIFY(first != second && first.startsWith(GetTempDirectory() + "~DT"));
    QCOMPARE(QFileInfo(first).size(), qint64(0));
    const QFile::Permissions others = QFile::ReadGroup | QFile::ReadOther | QFile::ExeGroup | QFile::ExeOther;
    QVERIFY(!(QFile::permissions(GetTempDirectory()) & others));
    QVERIFY(QFile::remove(first) && QFile::remove(second));

    QVERIFY(GetTempFileNameIn(m_folder->path(), first, "ab", 0x1F));
    QCOMPARE(first, m_folder->filePath("ab1f.tmp"));
    QVERIFY(!QFile::exists(first));
    QVERIFY(!GetTempFileNameIn(m_folder->filePath("missing"), first, "ab"));
}

void CFileOperationsTest::DescribesFailures()
{
    const CZnErrorDataPtr error(new CFileErrorData(2, 3, "x.dat"));
    QVERIFY(error->IsError() && !error->IsSucceeded());
    QCOMPARE(error->GetText(), QCString("Bestandsfout 2 (os-fout code=3) in x.dat"));
    const CZnErrorData none;
    QVERIFY(!none.IsError() && none.IsSucceeded() && none.GetText().isEmpty());
}

ZN_TEST(CFileOperationsTest)
#include "CFileOperationsTest.moc"
