#include "upgrader/PendingSetup.h"

#include "platform/files/LockedFolder.h"
#include "platform/folders/SharedEntry.h"
#include "platform/signature/CSignerInfo.h"
#include "platform/signature/SignatureTail.h"
#include "platform/signature/TrustedSigner.h"
#include "platform/signature/UpgradeOutcome.h"
#include "upgrader/ServiceFiles.h"

#include <QCryptographicHash>
#include <QFile>

#include <algorithm>

using namespace ServiceFiles;

namespace {

// Anybody may drop a file, and a sparse one of any size costs its owner nothing.
constexpr qint64 MaxInstallerSize = qint64(1) << 30;

// Hashes the first `size` bytes of the source, however it grows meanwhile, and writes them to
// the target if that is open. True when the target has them all.
bool HashAndCopy(QFile& source, qint64 size, QCryptographicHash& hash, QFile& target)
{
    constexpr qint64 blockSize = 1 << 16;
    bool isCopied = target.isOpen();
    if (!source.seek(0))
        return false;
    while (size > 0) {
        const QByteArray block = source.read(std::min(size, blockSize));
        if (block.isEmpty())
            return false;
        size -= block.size();
        hash.addData(block);
        isCopied = isCopied && target.write(block) == block.size();
    }
    return isCopied && target.flush();
}

bool CopyAsProgram(QFile& source, qint64 size, QCryptographicHash& hash, const QString& path)
{
    QFile copy(path);
    const bool isOpen = !path.isEmpty() && copy.open(QIODevice::WriteOnly | QIODevice::NewOnly);
    return HashAndCopy(source, size, hash, copy) && isOpen
           && copy.setPermissions(QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
}

UpgradeResult Refuse(const QString& reason)
{
    Report(QStringLiteral("The installer is refused: %1").arg(reason));
    return UpgradeResult::Refused;
}

// Returns why the installer may not run, or an empty text when it may. On success the signature is cut off the file.
QString CheckSignature(const QString& installer, const QString& signerFile)
{
    TrustedSigner signer;
    if (const QString refusal = signer.Read(signerFile); !refusal.isEmpty())
        return refusal;
    CSignerInfo info(installer);
    if (!info.IsSignedBy(signer))
        return QStringLiteral("its signature doesn't hold: %1").arg(info.GetRefusal());
    // Only what was signed runs: a shell would read on into the signature.
    const bool isCut = QFile::resize(installer, info.GetProgramSize());
    return isCut ? QString() : QStringLiteral("its signature can't be cut off");
}

// Checks and runs the dropped installer. Everything that is read of the dropped file is added to `hash`.
UpgradeResult Install(const SharedEntry& drop, const LockedFolder& folder, const UpgraderPlaces& places,
    QCryptographicHash& hash)
{
    QFile dropped;
    if (!drop.OpenRegularFile(dropped))
        return Refuse(QStringLiteral("it is no readable file"));
    const qint64 size = dropped.size();
    if (size > MaxInstallerSize)
        return Refuse(QStringLiteral("it is larger than 1 GiB"));
    if (!SignatureTail::Read(dropped)) {
        QFile nowhere;
        HashAndCopy(dropped, size, hash, nowhere);
        return Refuse(QStringLiteral("it carries no signature"));
    }

    const QString installer = folder.GetFilePath(QStringLiteral("setup.exe"));
    if (!CopyAsProgram(dropped, size, hash, installer)) {
        Report(QStringLiteral("The installer can't be copied into %1").arg(places.service));
        return UpgradeResult::Failed;
    }
    if (const QString refusal = CheckSignature(installer, places.signerFile); !refusal.isEmpty())
        return Refuse(refusal);
    return RunProgram(installer, QStringLiteral("/SILENT")) ? UpgradeResult::Installed : UpgradeResult::Failed;
}

} // namespace

void RunPendingSetup(const UpgraderPlaces& places)
{
    const bool hasServiceFolder = MakeFolder(places.service);
    const LockedFolder folder(places.service, QStringLiteral("installer"));
    const QString dropPath = UpgradeOutcome::DropPath(places.common);
    const SharedEntry drop(dropPath, places.common);
    if (!drop.Exists())
        return;

    QCryptographicHash hash(QCryptographicHash::Sha256);
    const UpgradeResult result = Install(drop, folder, places, hash);
    const UpgradeOutcome outcome{result, hash.result().toHex()};
    // The outcome is written first, because the planner reads it as soon as the dropped file is gone.
    if (!hasServiceFolder || !folder.IsReady() || !Write(UpgradeOutcome::Path(places.service), outcome.ToText()))
        Report(QStringLiteral("There is no outcome in %1").arg(places.service));
    if (const QString problem = drop.Remove(); !problem.isEmpty())
        Report(QStringLiteral("%1 can't be removed: %2").arg(dropPath, problem));
}
