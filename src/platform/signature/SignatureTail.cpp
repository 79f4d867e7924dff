#include "platform/signature/SignatureTail.h"

#include <QIODevice>
#include <QtEndian>

namespace {

constexpr char Mark[] = "Zenta signature\n";
constexpr int MarkSize = sizeof(Mark) - 1;
constexpr int EndSize = sizeof(quint32) + MarkSize;
// A signature holds only some certificates and a few hashes, so anything larger than this is refused.
constexpr quint32 MaxSignatureSize = 1024 * 1024;

} // namespace

std::optional<SignatureTail> SignatureTail::Read(QIODevice& file)
{
    const qint64 endPosition = file.size() - EndSize;
    if (endPosition < 0 || !file.seek(endPosition))
        return {};
    const QByteArray end = file.read(EndSize);
    if (end.size() != EndSize || !end.endsWith(Mark))
        return {};

    const auto length = qFromBigEndian<quint32>(end.constData());
    SignatureTail tail;
    tail.programSize = endPosition - length;
    if (length > MaxSignatureSize || tail.programSize < 0 || !file.seek(tail.programSize))
        return {};
    tail.signature = file.read(length);
    if (tail.signature.size() != int(length))
        return {};
    return tail;
}

QByteArray SignatureTail::Write(const QByteArray& signature)
{
    char length[sizeof(quint32)];
    qToBigEndian(quint32(signature.size()), length);
    return signature + QByteArray(length, sizeof length) + Mark;
}
