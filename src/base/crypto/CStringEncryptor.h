#pragma once

#include "base/crypto/CTEA.h"
#include "base/strings/QCString.h"

// Enciphers the text of a request: its length in four bytes, the text in Latin-1, spaces
// up to whole blocks, XTEA with a rolling key. Make a new one for each request: the
// output keeps the size of the largest text so far. One thread at a time.
class CStringEncryptor
{
public:
    // The key as CScrambledBlob::ScrambleTextPlain wrote it, with its length in bytes.
    CStringEncryptor(const char* scrambledKey, int length) { SetKey(scrambledKey, length); }
    void SetKey(const char* scrambledKey, int length);

    // A negative count takes the whole text.
    int EncryptQCString(const QString& text, int count = -1);
    int EncryptQCStringWithTerminator(const QString& text) { return EncryptQCString(text, text.size() + 1); }
    int EncryptWideText(const ZnChar* text, int count = -1) { return EncryptQCString(ToQString(text, count)); }
    int EncryptAnsiText(const char* text, int count = -1);
    int EncryptBytes(const char* bytes, int count) { return EncryptBytes(bytes, count, count); }
    // What the last call enciphered; valid until the next one.
    const CEncryptBuffer& GetOutput() const { return m_output; }
    QByteArray GetOutputBytes() const;

    // Bytes that aren't whole blocks throw CEncryptionException.
    void DecryptToQString(const char* bytes, int count, QString& text);
    // The number of bytes written into destination, -1 for none.
    int DecryptToBuffer(const char* bytes, int count, char* destination, int size);

private:
    // count is what the prefix tells; bytes that aren't available are spaces.
    int EncryptBytes(const char* bytes, int available, int count);
    QByteArray Decrypt(const char* bytes, int count);

    CTEA m_cipher;
    CEncryptBufferAlloc m_input;
    CEncryptBufferAlloc m_output;
};
