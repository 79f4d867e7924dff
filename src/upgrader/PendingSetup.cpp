#include "upgrader/PendingSetup.h"

#include "base/system/CCreateProcess.h"
#include "platform/signature/CSignerInfo.h"
#include "platform/signature/TrustedSigner.h"
#include "platform/text/SystemMessage.h"
#include "upgrader/ServiceFiles.h"

#include <QCryptographicHash>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QProcess>

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

using namespace ServiceFiles;

namespace {

// A folder for one installer that nobody else can enter; it goes with this object. One
// pass at a time has it, another one waits.
class PrivateFolder
{
public:
    explicit PrivateFolder(const QString& serviceFolder)
        : path(serviceFolder + "/installer")
    {
        if (!MakeFolder(serviceFolder))
            return;
        lock = open(QFile::encodeName(serviceFolder).constData(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
        if (lock < 0 || !IsOurs(lock) || flock(lock, LOCK_EX) != 0)
            return;
        // What a pass left that the machine's end cut short.
        QDir(path).removeRecursively();
        isReady = mkdir(QFile::encodeName(path).constData(), 0700) == 0;
    }

    ~PrivateFolder()
    {
        if (isReady)
            QDir(path).removeRecursively();
        if (lock >= 0)
            close(lock);
    }
    Q_DISABLE_COPY(PrivateFolder)

    bool IsReady() const { return isReady; }
    // Empty, where nothing can be written, as long as others could be in the folder.
    QString GetFilePath(const QString& name) const { return isReady ? path + '/' + name : QString(); }

private:
    static bool IsOurs(int folder)
    {
        struct stat status = {};
        return fstat(folder, &status) == 0 && status.st_uid == geteuid()
            && (status.st_mode & (S_IWGRP | S_IWOTH)) == 0;
    }

    QString path;
    int lock = -1;
    bool isReady = false;
};

// Opens no link, and doesn't wait for what is no file.
bool OpenRegularFile(const QString& path, QFile& file)
{
    const int handle = open(QFile::encodeName(path).constData(), O_RDONLY | O_NOFOLLOW | O_NONBLOCK | O_CLOEXEC);
    struct stat status = {};
    if (handle >= 0 && fstat(handle, &status) == 0 && S_ISREG(status.st_mode))
        return file.open(handle, QIODevice::ReadOnly, QFile::AutoCloseHandle);
    if (handle >= 0)
        close(handle);
    return false;
}

// Hashes the whole source, even when the target can't take it.
bool CopyAndHash(QFile& source, const QString& targetPath, QCryptographicHash& hash)
{
    QFile target(targetPath);
    bool copied = !targetPath.isEmpty() && target.open(QIODevice::WriteOnly | QIODevice::NewOnly);
    QByteArray block(1 << 16, Qt::Uninitialized);
    qint64 size = 0;
    while ((size = source.read(block.data(), block.size())) > 0) {
        hash.addData(block.constData(), int(size));
        copied = copied && target.write(block.constData(), size) == size;
    }
    return copied && size == 0 && target.flush()
        && target.setPermissions(QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
}

bool Install(const QString& installer)
{
    CCreateProcess process;
    // Nobody is there to answer a question.
    process.SetStandardInputFile(QProcess::nullDevice());
    process.SetStandardOutputFile(QProcess::nullDevice());
    if (!process.Start(installer, QStringLiteral("/SILENT"), QString())) {
        Report(QStringLiteral("The installer can't be started"));
        return false;
    }
    process.WaitForFinished(-1);
    if (process.GetExitCode() == 0)
        return true;
    Report(QStringLiteral("The installer ended with code %1").arg(process.GetExitCode()));
    return false;
}

} // namespace

PendingSetup::PendingSetup(const UpgraderPlaces& ownPlaces)
    : places(ownPlaces)
    , dropPath(UpgradeOutcome::DropPath(places.common))
{
}

std::optional<UpgradeOutcome> PendingSetup::Run() const
{
    const PrivateFolder folder(places.service);
    const QFileInfo dropped(dropPath);
    if (!dropped.exists() && !dropped.isSymLink())
        return {};
    const UpgradeOutcome outcome = Handle(folder.GetFilePath(dropped.fileName()));
    // Whoever waits for the file to go reads the outcome next.
    if (!folder.IsReady() || !Write(UpgradeOutcome::Path(places.service), outcome.ToText()))
        Report(QStringLiteral("There is no outcome in %1").arg(places.service));
    if (unlink(QFile::encodeName(dropPath).constData()) != 0)
        Report(QStringLiteral("%1 can't be removed: %2").arg(dropPath, SystemMessage(unsigned(errno))));
    return outcome;
}

UpgradeOutcome PendingSetup::Handle(const QString& installer) const
{
    QCryptographicHash hash(QCryptographicHash::Sha256);
    const auto end = [&hash](UpgradeResult result) { return UpgradeOutcome{result, hash.result().toHex()}; };

    QFile dropped;
    if (!OpenRegularFile(dropPath, dropped)) {
        Report(QStringLiteral("%1 is no readable file").arg(dropPath));
        return end(UpgradeResult::Refused);
    }
    if (!CopyAndHash(dropped, installer, hash)) {
        Report(QStringLiteral("%1 can't be copied into %2").arg(dropPath, places.service));
        return end(UpgradeResult::Failed);
    }
    if (!IsTrusted(installer))
        return end(UpgradeResult::Refused);
    return end(Install(installer) ? UpgradeResult::Installed : UpgradeResult::Failed);
}

bool PendingSetup::IsTrusted(const QString& installer) const
{
    TrustedSigner signer;
    const QString refusal = signer.Read(places.signerFile);
    if (!refusal.isEmpty()) {
        Report(refusal);
        return false;
    }
    CSignerInfo info(installer);
    if (!info.IsSignedBy(signer)) {
        Report(QStringLiteral("The installer is refused: %1").arg(info.GetRefusal()));
        return false;
    }
    // Only what was signed runs: a shell would read on into the signature.
    return QFile::resize(installer, info.GetProgramSize());
}
