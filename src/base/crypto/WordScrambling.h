#pragma once

#include "base/strings/QCString.h"
#include "base/strings/SafeString.h"

#include <QByteArray>

// Hides short texts from a casual look: 32-bit words, rotated and mixed with a fixed
// table. There is no key, so it protects nothing. Texts are Latin-1. A marker is a few
// plain bytes in front that tell what the record is; the marked forms use the word 1.
// A record is read back only by a build with the same table.

// output gets whole words only: as many bytes as are left behind the marker. False when
// the marker isn't there.
bool UnscrambleWords(const char* stored, int count, const char* marker, int markerLength, char* output);
bool UnscrambleWordsPlain(const char* stored, int count, char* output);
bool UnscrambleWordsMarked(const char* stored, int count, char* output);

// False, and output untouched, when it can't hold count bytes.
bool UnscrambleToString(const char* stored, int count, const char* marker, int markerLength, CSafeStringRoot<char>& output);
bool UnscrambleToStringPlain(const char* stored, int count, CSafeStringRoot<char>& output);
bool UnscrambleToStringMarked(const char* stored, int count, CSafeStringRoot<char>& output);

// Up to the first zero byte; empty when the marker isn't there.
QCString UnscrambleToQCString(const char* stored, int count, const char* marker, int markerLength);
QCString UnscrambleToQCStringPlain(const char* stored, int count);
QCString UnscrambleToQCStringMarked(const char* stored, int count);

// What CScrambledBlob::SealText wrote; nothing for a record that is cut short.
void UnsealText(const char* stored, int count, CSafeStringRoot<char>& output);
QCString UnsealTextToQCString(const char* stored, int count);

// A view of a stored record, which must outlive it.
class CScrambledData
{
public:
    CScrambledData(const char* stored, int count) : m_stored(stored), m_count(count) {}
    explicit CScrambledData(const QByteArray& stored) : CScrambledData(stored.constData(), stored.size()) {}

    QCString ToQCString() const { return UnscrambleToQCStringPlain(m_stored, m_count); }
    QCString ToQCStringMarked() const { return UnscrambleToQCStringMarked(m_stored, m_count); }
    // False when capacity is less than the record's size.
    bool UnscrambleMarkedInto(char* buffer, int capacity) const
    {
        return capacity >= m_count && UnscrambleWordsMarked(m_stored, m_count, buffer);
    }

private:
    const char* m_stored;
    int m_count;
};

// Scrambles texts and keeps the last result.
class CScrambledBlob
{
public:
    const char* GetData() const { return m_bytes.constData(); }
    int GetLength() const { return m_bytes.size(); }
    const QByteArray& GetBytes() const { return m_bytes; }

    void ScrambleBytes(const char* bytes, int count, const char* marker, int markerLength);
    void ScrambleBytesPlain(const char* bytes, int count) { ScrambleBytes(bytes, count, nullptr, 0); }
    void ScrambleBytesMarked(const char* bytes, int count);
    void ScrambleText(const QString& text, const char* marker, int markerLength);
    void ScrambleTextPlain(const QString& text) { ScrambleText(text, nullptr, 0); }
    void ScrambleTextMarked(const QString& text);
    // Another result each time. False, and the result empty, for more than 65535 characters.
    bool SealText(const QString& text);

private:
    QByteArray m_bytes;
};
