#include "platform/signature/UpgradeOutcome.h"

#include <QFile>

#include <algorithm>
#include <array>

namespace {

// The words are in the order of UpgradeResult.
constexpr std::array<const char*, 3> Words{"installed", "refused", "failed"};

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
    const auto* const word = std::find(Words.begin(), Words.end(), text.left(blank));
    if (blank < 0 || word == Words.end())
        return {};
    return UpgradeOutcome{UpgradeResult(word - Words.begin()), text.mid(blank + 1)};
}

QByteArray UpgradeOutcome::ToText() const
{
    return Words.at(std::size_t(result)) + QByteArray(" ") + hash;
}
