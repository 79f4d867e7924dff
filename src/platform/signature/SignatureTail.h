#pragma once

#include <QByteArray>

#include <optional>

class QIODevice;

// A signed installer is one file: the program, a detached CMS signature of it (DER),
// the signature's length (32 bits, big-endian) and a mark of 16 bytes.
struct SignatureTail
{
    qint64 programSize = 0;
    QByteArray signature;

    // Returns nothing when the file carries no signature. It moves the position of `file`.
    static std::optional<SignatureTail> Read(QIODevice& file);

    // Returns the bytes that follow the program in the signed file.
    static QByteArray Write(const QByteArray& signature);
};
