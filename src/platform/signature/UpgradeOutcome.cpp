#include "platform/signature/UpgradeOutcome.h"

#include <QFile>

namespace {

// The words are in the order of UpgradeResult.
const QList<QByteArray> Words = {"installed", "refused", "failed"};

} // namespace

QString UpgradeOutcome::DropPath(const QString& commonFolder)
{
    return commonFolder + QStringLiteral("/Zenta/ZentaUpgrader/setup.exe");
}

QString UpgradeOutcome::Path(const QString& serviceFolder)
{
    return serviceFolder + QStringLiteral("/outcome");
}

std::optional<UpgradeOutcome> UpgradeOutcome::Read(const QString& path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly))
        return {};
    const QByteArray text = file.readAll();
    const int blank = text.indexOf(' ');
    const int word = Words.indexOf(text.left(blank));
    if (blank < 0 || word < 0)
        return {};
    return UpgradeOutcome{UpgradeResult(word), text.mid(blank + 1)};
}

QByteArray UpgradeOutcome::ToText() const
{
    return Words.at(int(result)) + ' ' + hash;
}
