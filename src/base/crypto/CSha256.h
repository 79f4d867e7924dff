#pragma once

#include <QCryptographicHash>

class CEncryptionSignature;

// A SHA-256 digest of data that comes in pieces.
class CSha256
{
public:
    // Throws std::runtime_error for a length of 0 or less.
    void AddData(const void* bytes, int length);
    // Writes 32 bytes and starts anew; throws std::runtime_error when no data was added.
    void FinalDigest(CEncryptionSignature& signature);
    void Reset();

private:
    QCryptographicHash m_hash{QCryptographicHash::Sha256};
    bool m_hasData = false;
};
