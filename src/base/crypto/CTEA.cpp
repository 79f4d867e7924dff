#include "base/crypto/CTEA.h"

#include "base/crypto/CSha256.h"
#include "base/crypto/WordScrambling.h"

#include <algorithm>

namespace {

constexpr std::uint32_t Delta = 0x9E3779B9;
constexpr int Cycles = 32;

using Words = std::array<std::uint32_t, 4>;

std::uint32_t Mix(std::uint32_t value)
{
    return ((value << 4) ^ (value >> 5)) + value;
}

void EncipherBlock(const Words& key, const std::uint8_t* input, std::uint8_t* output)
{
    std::uint32_t first = ReadWordBE(input);
    std::uint32_t second = ReadWordBE(input + 4);
    std::uint32_t sum = 0;
    for (int i = 0; i < Cycles; ++i) {
        first += Mix(second) ^ (sum + key[sum & 3]);
        sum += Delta;
        second += Mix(first) ^ (sum + key[(sum >> 11) & 3]);
    }
    WriteWordBE(first, output);
    WriteWordBE(second, output + 4);
}

void DecipherBlock(const Words& key, const std::uint8_t* input, std::uint8_t* output)
{
    std::uint32_t first = ReadWordBE(input);
    std::uint32_t second = ReadWordBE(input + 4);
    std::uint32_t sum = Delta * Cycles;
    for (int i = 0; i < Cycles; ++i) {
        second -= Mix(first) ^ (sum + key[(sum >> 11) & 3]);
        sum -= Delta;
        first -= Mix(second) ^ (sum + key[sum & 3]);
    }
    WriteWordBE(first, output);
    WriteWordBE(second, output + 4);
}

} // namespace

void CTEA::SetKeyBytes(const char* key, int length, const std::uint8_t* startVector, int chainMode, int fillMode)
{
    if (!key)
        throw new CEncryptionException(CEncryptionException::NullKey);
    if (length < 1)
        throw new CEncryptionException(CEncryptionException::EmptyKey);
    RequireMode(chainMode, CEncryptionException::BadChainMode);
    RequireMode(fillMode, CEncryptionException::BadFillMode);

    m_chainMode = chainMode;
    m_fillMode = fillMode;
    if (m_rollingKey)
        m_keyLength = ((length - 1) / WindowLength + 1) * WindowLength;
    m_key.resize(m_keyLength);
    for (int i = 0; i < m_keyLength; ++i)
        m_key[i] = key[i % length];

    m_windows.resize(static_cast<std::size_t>(m_keyLength / WindowLength));
    auto* bytes = reinterpret_cast<const std::uint8_t*>(m_key.constData());
    for (Window& window : m_windows) {
        for (std::uint32_t& word : window) {
            word = ReadWordBE(bytes);
            bytes += 4;
        }
    }
    std::copy_n(startVector, BlockLength, m_startVector.begin());
    m_hasKey = true;
    ResetChain();
}

void CTEA::SetKey(const char* scrambledKey, int length, const std::uint8_t* startVector, int chainMode, int fillMode)
{
    const QByteArray key = UnscrambleToQCStringPlain(scrambledKey, length).toLatin1();
    SetKeyBytes(key.constData(), key.size(), startVector, chainMode, fillMode);
}

void CTEA::BuildSignature(CEncryptionSignature& signature) const
{
    if (!m_signature)
        return;
    QByteArray text("ZnK");
    text.append(m_key.constData());
    for (const int mode : {m_chainMode, m_fillMode}) {
        if (mode >= 0)
            text.append(static_cast<char>('0' + mode));
    }
    CSha256 digest;
    digest.AddData(text.constData(), text.size());
    digest.FinalDigest(signature);
}

const CTEA::Window& CTEA::GetWindow(int block) const
{
    return m_windows[m_rollingKey ? static_cast<std::size_t>(block) % m_windows.size() : 0];
}

int CTEA::RequireBlocks(const CEncryptBuffer& input) const
{
    RequireKey();
    if (input.GetLength() < 1 || input.GetLength() % BlockLength != 0)
        throw new CEncryptionException(CEncryptionException::BadLength);
    return input.GetLength() / BlockLength;
}

int CTEA::EncryptBuffer(const CEncryptBuffer& input, CEncryptBuffer& output)
{
    const int blocks = RequireBlocks(input);
    const std::uint8_t* from = input.GetData();
    std::uint8_t* to = output.GetData();
    for (int block = 0; block < blocks; ++block, from += BlockLength, to += BlockLength) {
        switch (m_chainMode) {
        case ChainCbc:
            XorBlock(m_chain.data(), from);
            Encipher(m_chain.data(), m_chain.data());
            std::copy(m_chain.begin(), m_chain.end(), to);
            break;
        case ChainCfb:
            Encipher(m_chain.data(), m_chain.data());
            XorBlock(m_chain.data(), from);
            std::copy(m_chain.begin(), m_chain.end(), to);
            break;
        default: EncipherBlock(GetWindow(block), from, to);
        }
    }
    return 1;
}

int CTEA::DecryptBuffer(const CEncryptBuffer& input, CEncryptBuffer& output)
{
    const int blocks = RequireBlocks(input);
    const std::uint8_t* from = input.GetData();
    std::uint8_t* to = output.GetData();
    for (int block = 0; block < blocks; ++block, from += BlockLength, to += BlockLength) {
        if (m_chainMode != ChainCbc && m_chainMode != ChainCfb) {
            DecipherBlock(GetWindow(block), from, to);
            continue;
        }
        Block cipher;
        std::copy_n(from, BlockLength, cipher.begin());
        if (m_chainMode == ChainCbc) {
            Decipher(cipher.data(), to);
            XorBlock(to, m_chain.data());
        } else {
            Encipher(m_chain.data(), to);
            XorBlock(to, cipher.data());
        }
        m_chain = cipher;
    }
    return input.GetLength();
}

void CTEA::ResetChain()
{
    RequireKey();
    m_chain = m_startVector;
}

void CTEA::Encipher(const std::uint8_t* input, std::uint8_t* output) const
{
    RequireKey();
    EncipherBlock(m_windows.front(), input, output);
}

void CTEA::Decipher(const std::uint8_t* input, std::uint8_t* output) const
{
    RequireKey();
    DecipherBlock(m_windows.front(), input, output);
}
