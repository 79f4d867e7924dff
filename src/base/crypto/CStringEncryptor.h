#pragma once

#include "base/crypto/CTEA.h"
#include "base/strings/QCString.h"

// Enciphers the text of a request to the web service with XTEA and a rolling key. The plain text is the length in four
// bytes, the text in Latin-1, and spaces up to a whole block. Use a new object for each request, because the output
// keeps the size of the largest text so far. Not thread-safe.
class CStringEncryptor
{
public:
    // Takes the key in the form that CScrambledBlob::ScrambleTextPlain writes, and its length in bytes.
    CStringEncryptor(const char* scrambledKey, int length) { SetKey(scrambledKey, length); }
    void SetKey(const char* scrambledKey, int length);

    // A negative count takes the whole text.
    int EncryptQCString(const QString& text, int count = -1);
    int EncryptQCStringWithTerminator(const QString& text) { return EncryptQCString(text, text.size() + 1); }
    int EncryptWideText(const ZnChar* text, int count = -1) { return EncryptQCString(ToQString(text, count)); }
    int EncryptAnsiText(const char* text, int count = -1);
    int EncryptBytes(const char* bytes, int count) { return EncryptBytes(bytes, count, count); }
    // Returns the result of the last Encrypt call, which stays valid until the next call.
    const CEncryptBuffer& GetOutput() const { return m_output; }
    QByteArray GetOutputBytes() const;

    // Throws a CEncryptionException when the bytes aren't a whole number of blocks.
    void DecryptToQString(const char* bytes, int count, QString& text);
    // Returns the number of bytes written into destination, or -1 when there are none.
    int DecryptToBuffer(const char* bytes, int count, char* destination, int size);

private:
    // Enciphers a text of count bytes, of which only the first available ones exist; spaces stand for the rest.
    int EncryptBytes(const char* bytes, int available, int count);
    QByteArray Decrypt(const char* bytes, int count);

    CTEA m_cipher;
    CEncryptBufferAlloc m_input;
    CEncryptBufferAlloc m_output;
};
