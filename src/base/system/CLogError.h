#pragma once

#include "base/core/CException.h"
#include "base/files/CTextFile.h"

#include <QDateTime>

#include <mutex>

// Appends records of what happened to a text file, as lines or as XML-like elements.
// The file opens with the first record; while it can't be opened, records are dropped.
// Any thread may write; whole records follow each other. Values aren't escaped.
class CLogError
{
public:
    enum Flag : unsigned {
        Xml = 0x01,
        // In lines: "OPEN" and "CLOSE" around a record.
        Markers = 0x02,
        // Begins the file with a record about the computer, and ends it.
        Header = 0x04,
        // Nothing is lost when the program ends hard.
        AutoFlush = 0x20,
        // Tells when the file is closed.
        Closing = 0x40,
    };

    CLogError() = default;
    virtual ~CLogError() { Close(); }

    void SetFlags(unsigned flags) { m_flags = flags; }
    // A larger file gets the date into its name before the next opening, and a new one
    // begins. 0 means no limit.
    void SetMaxSize(qint64 bytes) { m_maxSize = bytes; }

    // With fallback: the name that is tried when the first one fails.
    void SetFileName(const QCString& name, bool fallback = false);
    void SetFileInLocalAppData(const QString& relative, bool fallback = false);
    void SetFileBesideModule(const QString& name, bool fallback = false);
    void SetStandardFile(const QString& company, const QString& product, bool fallback = false);
    // The name that the file would get when it is too large now.
    QCString GetRotatedFileName(bool fallback = false) const;

    // Opens the named file in place of the one that is set, and writes on behind its last record.
    [[nodiscard]] bool Open(const QCString& name);
    bool EnsureOpen();
    // Puts the date into the file's name when it is larger than the maximum size.
    void RotateIfTooLarge(const QCString& name) const;
    // Frees the file until the next record, which goes on where this one ended.
    void Suspend();
    void Close();
    void Flush();
    void FlushIfAutoFlush();

    void LogMessage(const QString& text, bool isError);
    void LogError(const QString& text) { WriteError(text, QDateTime::currentDateTime(), true); }
    // These two let no exception out, so that a handler may call them. The caller keeps its exception.
    void LogErrorAt(const QString& text, const QDateTime& time);
    void LogException(const QString& text, const ZentaException::CException* exception);
    void LogFileInfo(const QString& text, int line, const QString& file);
    // The length, at most 1000 bytes in hexadecimal, and the same as characters.
    void LogBinary(const QString& tag, const QByteArray& data);

    // Parts of a record of the caller's own.
    virtual void WriteLine(const QString& text, bool lineEnd);
    void WriteOpen(const QString& tag, bool lineEnd);
    void WriteClose(const QString& tag, bool lineEnd);
    void WriteEntry(const QString& tag, const QString& value, bool lineEnd, bool valueOnly);
    void WriteElement(const QString& tag, const QString& value) { WriteEntry(tag, value, true, false); }
    void WriteElement(const QString& tag, int value) { WriteElement(tag, QString::number(value)); }
    void WriteElement(const QString& tag, unsigned value) { WriteElement(tag, QString::number(value)); }
    void WriteElement(const QString& tag, double value);
    void WriteDate() { WriteDate(QDateTime::currentDateTime()); }
    void WriteHResult(const QString& tag, int hr);

private:
    using Locker = std::lock_guard<std::recursive_mutex>;

    bool Has(Flag flag) const { return (m_flags & flag) != 0; }
    void WriteHeader();
    void WriteMessage(const QString& kind, const QString& text, bool valueOnly);
    void WriteError(const QString& text, const QDateTime& time, bool lineEndAfterOpen);
    void WriteDate(const QDateTime& time);
    void WriteException(const QString& text, const ZentaException::CException& exception);

    // Guards the file; taken before it is opened.
    std::recursive_mutex m_mutex;
    QCString m_fileName{"Generic LogFile.log"};
    QCString m_fallbackFileName;
    unsigned m_flags = AutoFlush;
    qint64 m_maxSize = 0;
    bool m_isSuspended = false;
    CTextFile m_file;
};
