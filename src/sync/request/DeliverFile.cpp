#include "sync/request/DeliverFile.h"

#include <QTemporaryFile>

#include <algorithm>
#include <filesystem>

namespace {

bool IsPlainName(const QString& name)
{
    const auto isSeparator = [](QChar character) {
        return QStringLiteral("/\\:").contains(character) || character.isNull();
    };
    return !name.isEmpty() && name != QLatin1String(".") && name != QLatin1String("..")
           && std::none_of(name.begin(), name.end(), isSeparator);
}

[[nodiscard]] bool Copy(const QString& source, QFile& target)
{
    constexpr qint64 blockSize = 1 << 20;
    QFile file(source);
    if (!file.open(QFile::ReadOnly))
        return false;
    QByteArray block;
    do {
        block = file.read(blockSize);
        if (target.write(block) != block.size())
            return false;
    } while (!block.isEmpty());
    return file.error() == QFile::NoError && target.flush();
}

} // namespace

bool DeliverFile(const QString& source, const QString& folder, const QString& name, QFile::Permissions permissions)
{
    if (!IsPlainName(name))
        return false;
    const QString path = folder + '/' + name;
    QTemporaryFile beside(folder + QStringLiteral("/.delivery-XXXXXX"));
    if (!beside.open() || !Copy(source, beside) || !beside.setPermissions(permissions))
        return false;
    std::error_code error;
    std::filesystem::rename(QFile::encodeName(beside.fileName()).toStdString(), QFile::encodeName(path).toStdString(),
        error);
    return !error;
}
