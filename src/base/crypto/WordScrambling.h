#pragma once

#include "base/strings/QCString.h"
#include "base/strings/SafeString.h"

#include <QByteArray>

// Hides short Latin-1 texts from a casual look by rotating their 32-bit words and mixing them with a fixed table. There
// is no key, so this is no protection. A record may begin with a marker, a few plain bytes that tell what it is: the
// Marked functions use the word 1 as marker, the Plain functions use none.

// output needs room for the bytes behind the marker; only whole words are written. These return false when the record
// doesn't begin with the marker.
bool UnscrambleWords(const char* stored, int count, const char* marker, int markerLength, char* output);
bool UnscrambleWordsPlain(const char* stored, int count, char* output);
bool UnscrambleWordsMarked(const char* stored, int count, char* output);

// These also return false, and leave output untouched, when output can't hold count bytes.
bool UnscrambleToString(const char* stored, int count, const char* marker, int markerLength,
    CSafeStringRoot<char>& output);
bool UnscrambleToStringPlain(const char* stored, int count, CSafeStringRoot<char>& output);
bool UnscrambleToStringMarked(const char* stored, int count, CSafeStringRoot<char>& output);

// These return the text up to its first zero byte; an empty text when the record doesn't begin with the marker.
QCString UnscrambleToQCString(const char* stored, int count, const char* marker, int markerLength);
QCString UnscrambleToQCStringPlain(const char* stored, int count);
QCString UnscrambleToQCStringMarked(const char* stored, int count);

// These read a record that CScrambledBlob::SealText wrote. A record that is cut short gives no text.
void UnsealText(const char* stored, int count, CSafeStringRoot<char>& output);
QCString UnsealTextToQCString(const char* stored, int count);

// A view of a scrambled record. The record must outlive the view.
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
    // Scrambles the text with a random seed, so that the result differs each time. Returns false and leaves the result
    // empty for a text of more than 65535 characters.
    bool SealText(const QString& text);

private:
    QByteArray m_bytes;
};
