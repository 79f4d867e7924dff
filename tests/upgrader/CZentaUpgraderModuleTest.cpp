#include "platform/folders/SharedFolders.h"
#include "platform/signature/UpgradeOutcome.h"
#include "support/FullDisk.h"
#include "support/TestMain.h"
#include "support/TestSigner.h"
#include "upgrader/CZentaUpgraderModule.h"

#include <QCryptographicHash>
#include <QDeadlineTimer>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QTemporaryDir>
#include <QTemporaryFile>
#include <QTest>

#include <atomic>
#include <functional>
#include <thread>

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

class CZentaUpgraderModuleTest;

// A function that puts something at the drop path, given the script of an installer.
using Prepare = std::function<void(const CZentaUpgraderModuleTest& test, const QByteArray& script)>;
Q_DECLARE_METATYPE(Prepare)

class CZentaUpgraderModuleTest : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void init();
    void RunsASignedInstallerOnceBeforeTheDropFileGoes();
    void RefusesWhatIsNotOurs_data();
    void RefusesWhatIsNotOurs();
    void TellsAFailedInstaller_data();
    void TellsAFailedInstaller();
    void RunsNothingButWhatWasChecked();
    void RunsNothingWhereOthersCouldWrite();
    void APassWithoutADropFileChangesNothing();
    void AFolderAtTheDropPathKeepsWhatItHolds();
    void LeavesAHugeFileUnread();
    void TakesNoTurnsWithOtherAccounts();
    void Registers();
    void RegistersNoProgramThatOthersCanReplace_data();
    void RegistersNoProgramThatOthersCanReplace();
    void AFailedRegistrationIsAnError();

private:
    QByteArray Script(const QByteArray& lines) const;
    void Drop(const QByteArray& content) const;
    QByteArray Sign(const QByteArray& program, const TestIdentity& identity = TestIdentity()) const;
    int RunPass() const { return CZentaUpgraderModule(places).Main({}); }
    QByteArray GetTrace() const;

    QTemporaryDir signingFolder;
    TestSigner signer{signingFolder.path()};
    std::unique_ptr<QTemporaryDir> root;
    UpgraderPlaces places;
    QString dropPath;
};

namespace {

QByteArray ReadAll(const QString& path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

void WriteAll(const QString& path, const QByteArray& content)
{
    QFile file(path);
    if (!file.open(QIODevice::WriteOnly) || file.write(content) != content.size())
        qFatal("%s can't be written", qPrintable(path));
}

QByteArray HashOf(const QByteArray& content)
{
    return QCryptographicHash::hash(content, QCryptographicHash::Sha256).toHex();
}

int ModeOf(const QString& path)
{
    struct stat status = {};
    return stat(QFile::encodeName(path).constData(), &status) == 0 ? status.st_mode & 07777 : -1;
}

// Returns what the action writes to standard error.
QByteArray ErrorsOf(const std::function<void()>& action)
{
    QTemporaryFile errors;
    if (!errors.open())
        qFatal("No temporary file");
    const FileDescriptor usual(dup(STDERR_FILENO));
    dup2(errors.handle(), STDERR_FILENO);
    action();
    dup2(usual.Get(), STDERR_FILENO);
    return ReadAll(errors.fileName());
}

} // namespace

void CZentaUpgraderModuleTest::init()
{
    root = std::make_unique<QTemporaryDir>();
    places = {root->filePath("common"), root->filePath("service"), root->filePath("signer.pem"),
        root->filePath("units"), root->filePath("rules"), root->filePath("bin/ZentaUpgrader")};
    dropPath = UpgradeOutcome::DropPath(places.common);
    QVERIFY(MakeSharedFolder(QFileInfo(dropPath).path(), places.common));
    QCOMPARE(mkdir(QFile::encodeName(root->filePath("bin")).constData(), 0755), 0);
    WriteAll(places.program, "the service");
    QCOMPARE(chmod(QFile::encodeName(places.program).constData(), 0755), 0);
    signer.WriteSignerFile(places.signerFile);
}

// The lines run in the folder where GetTrace looks.
QByteArray CZentaUpgraderModuleTest::Script(const QByteArray& lines) const
{
    return "#!/bin/sh\ncd '" + root->path().toUtf8() + "'\n" + lines + "\nexit\n";
}

void CZentaUpgraderModuleTest::Drop(const QByteArray& content) const
{
    WriteAll(dropPath, content);
}

QByteArray CZentaUpgraderModuleTest::Sign(const QByteArray& program, const TestIdentity& identity) const
{
    return ReadAll(signer.Sign(program, signingFolder.filePath("setup.exe"), identity));
}

QByteArray CZentaUpgraderModuleTest::GetTrace() const
{
    return ReadAll(root->filePath("trace"));
}

void CZentaUpgraderModuleTest::RunsASignedInstallerOnceBeforeTheDropFileGoes()
{
    const QByteArray installer = Sign(Script("sleep 0.2; echo \"$@\" >>trace; ls common/Zenta/ZentaUpgrader >>trace"));
    Drop(installer);
    QCOMPARE(RunPass(), 0);
    QCOMPARE(GetTrace(), QByteArray("/SILENT\nsetup.exe\n"));
    QVERIFY(!QFile::exists(dropPath));
    QCOMPARE(ReadAll(UpgradeOutcome::Path(places.service)), "installed " + HashOf(installer));
    QCOMPARE(ModeOf(UpgradeOutcome::Path(places.service)), 0644);
    QCOMPARE(QDir(places.service).entryList(QDir::AllEntries | QDir::NoDotAndDotDot), QStringList({"lock", "outcome"}));

    QCOMPARE(RunPass(), 0);
    QCOMPARE(GetTrace().count("SILENT"), 1);
}

void CZentaUpgraderModuleTest::RefusesWhatIsNotOurs_data()
{
    QTest::addColumn<Prepare>("prepare");
    const auto add = [](const char* name, const Prepare& prepare) { QTest::newRow(name) << prepare; };
    using Test = CZentaUpgraderModuleTest;

    add("unsigned", [](const Test& test, const QByteArray& script) { test.Drop(script); });
    add("changed program",
        [](const Test& test, const QByteArray& script) { test.Drop(test.Sign(script).replace("echo", "ECHO")); });
    add("expired certificate", [](const Test& test, const QByteArray& script) {
        TestIdentity identity;
        identity.lastDay = -1;
        test.Drop(test.Sign(script, identity));
    });
    add("another signer", [](const Test& test, const QByteArray& script) {
        TestIdentity identity;
        identity.email = "Installers@zenta.example";
        test.Drop(test.Sign(script, identity));
    });
    add("no certificate for programs", [](const Test& test, const QByteArray& script) {
        TestIdentity identity;
        identity.usage = "emailProtection";
        test.Drop(test.Sign(script, identity));
    });
    add("a link", [](const Test& test, const QByteArray& script) {
        WriteAll(test.root->filePath("elsewhere"), test.Sign(script));
        QVERIFY(QFile::link(test.root->filePath("elsewhere"), test.dropPath));
    });
    add("a pipe", [](const Test& test, const QByteArray&) {
        QCOMPARE(mkfifo(QFile::encodeName(test.dropPath).constData(), 0666), 0);
    });
    add("an empty folder", [](const Test& test, const QByteArray&) { QVERIFY(QDir().mkdir(test.dropPath)); });
    add("no signer file", [](const Test& test, const QByteArray& script) {
        test.Drop(test.Sign(script));
        QVERIFY(QFile::remove(test.places.signerFile));
    });
    add("others may write the signer file", [](const Test& test, const QByteArray& script) {
        test.Drop(test.Sign(script));
        QCOMPARE(chmod(QFile::encodeName(test.places.signerFile).constData(), 0666), 0);
    });
}

void CZentaUpgraderModuleTest::RefusesWhatIsNotOurs()
{
    QFETCH(Prepare, prepare);
    prepare(*this, Script("echo ran >>trace"));
    const QByteArray dropped =
        QFileInfo(dropPath).isFile() && !QFileInfo(dropPath).isSymLink() ? ReadAll(dropPath) : QByteArray();
    QCOMPARE(RunPass(), 0);
    QCOMPARE(GetTrace(), QByteArray());
    QVERIFY(QDir(QFileInfo(dropPath).path()).isEmpty(QDir::AllEntries | QDir::System | QDir::NoDotAndDotDot));
    QCOMPARE(ReadAll(UpgradeOutcome::Path(places.service)), "refused " + HashOf(dropped));
}

void CZentaUpgraderModuleTest::TellsAFailedInstaller_data()
{
    QTest::addColumn<QByteArray>("program");
    QTest::addColumn<QByteArray>("reason");
    QTest::newRow("ends with an error") << QByteArray("#!/bin/sh\necho copying; echo disk full >&2\nexit 3\n")
                                        << QByteArray("copying\ndisk full\n");
    QTest::newRow("is killed") << QByteArray("#!/bin/sh\nkill -9 $$\nexit 0\n") << QByteArray("ended with code");
    QTest::newRow("can't be started") << QByteArray("#!/no/such/shell\nexit 0\n") << QByteArray("can't be started");
}

void CZentaUpgraderModuleTest::TellsAFailedInstaller()
{
    QFETCH(QByteArray, program);
    QFETCH(QByteArray, reason);
    const QByteArray installer = Sign(program);
    Drop(installer);
    QVERIFY(ErrorsOf([this] { QCOMPARE(RunPass(), 0); }).contains(reason));
    QVERIFY(!QFile::exists(dropPath));
    const auto outcome = UpgradeOutcome::Read(UpgradeOutcome::Path(places.service));
    QVERIFY(outcome.has_value());
    QCOMPARE(outcome->result, UpgradeResult::Failed);
    QCOMPARE(outcome->hash, HashOf(installer));
}

void CZentaUpgraderModuleTest::RunsNothingButWhatWasChecked()
{
    const QString good = root->filePath("good");
    const QString evil = root->filePath("evil");
    WriteAll(good, Sign(Script("echo good >>trace")));
    WriteAll(evil, Script("echo evil >>trace"));
    QVERIFY(QFile::setPermissions(evil, QFile::Permissions(0x7755)));

    // Somebody swaps the drop file all the time, with a program that could be started.
    std::atomic<bool> isOver{false};
    std::thread swapper([&] {
        const QByteArray target = QFile::encodeName(dropPath);
        const QByteArray next = QFile::encodeName(root->filePath("next"));
        for (bool isGood = true; !isOver; isGood = !isGood) {
            if (link(QFile::encodeName(isGood ? good : evil).constData(), next.constData()) == 0)
                rename(next.constData(), target.constData());
            unlink(next.constData());
        }
    });
    // Passes aren't counted: on a busy machine many may go by before the other thread has its turn.
    const QDeadlineTimer deadline(60000);
    while (GetTrace().count("good") < 20 && !deadline.hasExpired())
        RunPass();
    isOver = true;
    swapper.join();
    QVERIFY(GetTrace().contains("good"));
    QVERIFY(!GetTrace().contains("evil"));
}

void CZentaUpgraderModuleTest::RunsNothingWhereOthersCouldWrite()
{
    QVERIFY(MakeSharedFolder(places.service, places.service));
    Drop(Sign(Script("echo ran >>trace")));
    QCOMPARE(RunPass(), 0);
    QCOMPARE(GetTrace(), QByteArray());
    QVERIFY(!QFile::exists(dropPath));
    QVERIFY(QDir(places.service).isEmpty());
}

void CZentaUpgraderModuleTest::APassWithoutADropFileChangesNothing()
{
    Drop("no installer");
    QCOMPARE(RunPass(), 0);
    const QByteArray outcome = ReadAll(UpgradeOutcome::Path(places.service));
    QVERIFY(!outcome.isEmpty());
    QCOMPARE(RunPass(), 0);
    QCOMPARE(ReadAll(UpgradeOutcome::Path(places.service)), outcome);
}

void CZentaUpgraderModuleTest::AFolderAtTheDropPathKeepsWhatItHolds()
{
    QVERIFY(QDir().mkdir(dropPath));
    WriteAll(dropPath + "/work", "somebody's");
    QCOMPARE(RunPass(), 0);
    QVERIFY(!QFile::exists(dropPath));
    const QFileInfoList left = QFileInfo(dropPath).dir().entryInfoList(QDir::Dirs | QDir::NoDotAndDotDot);
    QCOMPARE(left.size(), 1);
    QCOMPARE(ReadAll(left.first().filePath() + "/work"), QByteArray("somebody's"));
}

void CZentaUpgraderModuleTest::LeavesAHugeFileUnread()
{
    Drop({});
    QVERIFY(QFile::resize(dropPath, (qint64(1) << 30) + 1));
    QCOMPARE(RunPass(), 0);
    QVERIFY(!QFile::exists(dropPath));
    QCOMPARE(ReadAll(UpgradeOutcome::Path(places.service)), "refused " + HashOf({}));
}

// Other accounts can open the service's folder and so lock it, which must not hold up the service.
void CZentaUpgraderModuleTest::TakesNoTurnsWithOtherAccounts()
{
    QCOMPARE(RunPass(), 0);
    const FileDescriptor folder(open(QFile::encodeName(places.service).constData(), O_RDONLY | O_CLOEXEC));
    QCOMPARE(flock(folder.Get(), LOCK_EX), 0);
    Drop(Sign(Script("echo ran >>trace")));
    QCOMPARE(RunPass(), 0);
    QCOMPARE(GetTrace(), QByteArray("ran\n"));
    QCOMPARE(ModeOf(places.service + "/lock"), 0600);
}

void CZentaUpgraderModuleTest::Registers()
{
    // Stands in for systemd's own command.
    WriteAll(root->filePath("systemctl"), Script("echo \"$@\" >>trace"));
    QVERIFY(QFile::setPermissions(root->filePath("systemctl"), QFile::Permissions(0x7755)));
    const QByteArray path = qgetenv("PATH");
    qputenv("PATH", root->path().toUtf8() + ':' + path);
    const mode_t mask = umask(077);
    const int code = CZentaUpgraderModule(places).Main({"/service"});
    umask(mask);
    qputenv("PATH", path);

    QCOMPARE(code, 0);
    QCOMPARE(GetTrace(), QByteArray("daemon-reload\n"));
    const QString unit = places.units + "/ZentaUpgrader.service";
    const QByteArray program = QFileInfo(places.program).canonicalFilePath().toUtf8();
    QVERIFY(ReadAll(unit).contains("Type=oneshot\nExecStart=\"" + program + '"'));
    QCOMPARE(ModeOf(unit), 0644);
    QVERIFY(ReadAll(places.rules + "/50-ZentaUpgrader.rules").contains("\"ZentaUpgrader.service\""));
    QCOMPARE(ModeOf(places.rules), 0755);
    QCOMPARE(ModeOf(QFileInfo(dropPath).path()), 01777);
}

void CZentaUpgraderModuleTest::RegistersNoProgramThatOthersCanReplace_data()
{
    QTest::addColumn<QString>("weakSpot");
    QTest::addColumn<int>("mode");
    QTest::addColumn<bool>("isTheirs");
    QTest::newRow("all may write the program") << "/bin/ZentaUpgrader" << 0757 << false;
    QTest::newRow("a group may write its folder") << "/bin" << 0775 << false;
    QTest::newRow("all may write further up") << "" << 0777 << false;
    QTest::newRow("the program is theirs") << "/bin/ZentaUpgrader" << 0755 << true;
    QTest::newRow("a sticky folder is theirs") << "/bin" << 01755 << true;
}

void CZentaUpgraderModuleTest::RegistersNoProgramThatOthersCanReplace()
{
    QFETCH(QString, weakSpot);
    QFETCH(int, mode);
    QFETCH(bool, isTheirs);
    const QByteArray path = QFile::encodeName(QDir(root->path()).canonicalPath() + weakSpot);
    if (isTheirs && chown(path.constData(), 12345, 12345) != 0)
        QSKIP("Only root can give a file to somebody else");
    QCOMPARE(chmod(path.constData(), static_cast<mode_t>(mode)), 0);
    QVERIFY(QDir(places.common).removeRecursively());

    const QByteArray errors = ErrorsOf([this] { QCOMPARE(CZentaUpgraderModule(places).Main({"-Service"}), 1); });
    QVERIFY2(errors.endsWith(path + '\n'), errors);
    for (const QString& folder : {places.common, places.units, places.rules})
        QVERIFY(!QFile::exists(folder));
}

void CZentaUpgraderModuleTest::AFailedRegistrationIsAnError()
{
    {
        const FullDisk full;
        QCOMPARE(CZentaUpgraderModule(places).Main({"-Service"}), 1);
    }
    QVERIFY(!QFile::exists(places.units + "/ZentaUpgrader.service"));
    QVERIFY(QDir(places.units).removeRecursively());
    WriteAll(places.units, "a file where the folder should be");
    QCOMPARE(CZentaUpgraderModule(places).Main({"-Service"}), 1);
}

ZN_TEST(CZentaUpgraderModuleTest)
#include "CZentaUpgraderModuleTest.moc"
