#pragma once

#include <QByteArray>

#include <array>
#include <optional>
#include <vector>

// The cipher of request texts: XTEA with 32 cycles, big-endian, no chaining. The
// key, repeated up to a multiple of 16 bytes, gives one window of 16 bytes after
// the other, a new one for each block.
//
// The planner has a cipher of its own; this one shares no code with it, so that
// each proves the other.
class Cipher
{
public:
    explicit Cipher(const QByteArray& key);

    QByteArray Encipher(const QByteArray& text) const;

    // Returns nothing when the bytes can't have come from Encipher, as when another key was used.
    std::optional<QByteArray> Decipher(const QByteArray& bytes) const;

private:
    using Window = std::array<quint32, 4>;

    const Window& WindowOf(int block) const { return m_windows[size_t(block) % m_windows.size()]; }

    std::vector<Window> m_windows;
};
