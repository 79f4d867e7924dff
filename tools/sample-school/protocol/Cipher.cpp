#include "sample-school/protocol/Cipher.h"

#include <QtEndian>

namespace {

constexpr int BlockSize = 8;
constexpr int WindowSize = 16;
constexpr int LengthSize = 4;
constexpr int Cycles = 32;
constexpr quint32 Delta = 0x9e3779b9;

struct Halves
{
    quint32 left;
    quint32 right;
};

Halves ReadBlock(const char* bytes)
{
    return {qFromBigEndian<quint32>(bytes), qFromBigEndian<quint32>(bytes + 4)};
}

void WriteBlock(const Halves& block, char* bytes)
{
    qToBigEndian(block.left, bytes);
    qToBigEndian(block.right, bytes + 4);
}

quint32 Mix(quint32 half, quint32 sum, quint32 keyWord)
{
    return (((half << 4) ^ (half >> 5)) + half) ^ (sum + keyWord);
}

} // namespace

Cipher::Cipher(const QByteArray& key)
{
    const QByteArray source = key.isEmpty() ? QByteArray(1, '\0') : key;
    const int size = (source.size() + WindowSize - 1) / WindowSize * WindowSize;
    QByteArray repeated;
    while (repeated.size() < size)
        repeated += source;

    for (int at = 0; at < size; at += WindowSize) {
        Window window;
        for (size_t word = 0; word < window.size(); ++word)
            window[word] = qFromBigEndian<quint32>(repeated.constData() + at + int(word) * 4);
        m_windows.push_back(window);
    }
}

QByteArray Cipher::Encipher(const QByteArray& text) const
{
    QByteArray bytes(LengthSize, '\0');
    qToLittleEndian(quint32(text.size()), bytes.data());
    bytes += text;
    bytes += QByteArray((BlockSize - bytes.size() % BlockSize) % BlockSize, ' ');

    for (int block = 0; block < bytes.size() / BlockSize; ++block) {
        const Window& key = WindowOf(block);
        char* const place = bytes.data() + block * BlockSize;
        Halves halves = ReadBlock(place);
        quint32 sum = 0;
        for (int cycle = 0; cycle < Cycles; ++cycle) {
            halves.left += Mix(halves.right, sum, key[sum & 3]);
            sum += Delta;
            halves.right += Mix(halves.left, sum, key[(sum >> 11) & 3]);
        }
        WriteBlock(halves, place);
    }
    return bytes;
}

std::optional<QByteArray> Cipher::Decipher(const QByteArray& bytes) const
{
    if (bytes.isEmpty() || bytes.size() % BlockSize != 0)
        return std::nullopt;

    QByteArray plain = bytes;
    for (int block = 0; block < plain.size() / BlockSize; ++block) {
        const Window& key = WindowOf(block);
        char* const place = plain.data() + block * BlockSize;
        Halves halves = ReadBlock(place);
        quint32 sum = Delta * Cycles;
        for (int cycle = 0; cycle < Cycles; ++cycle) {
            halves.right -= Mix(halves.left, sum, key[(sum >> 11) & 3]);
            sum -= Delta;
            halves.left -= Mix(halves.right, sum, key[sum & 3]);
        }
        WriteBlock(halves, place);
    }

    const quint32 length = qFromLittleEndian<quint32>(plain.constData());
    const qint64 padding = qint64(plain.size()) - LengthSize - length;
    if (padding < 0 || padding >= BlockSize)
        return std::nullopt;
    return plain.mid(LengthSize, int(length));
}
