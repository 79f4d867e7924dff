#pragma once

#include "base/core/CException.h"
#include "base/files/CTextFile.h"

#include <QDateTime>

#include <mutex>

// A log file of plain lines or XML-like elements, whose values aren't escaped. The file is opened for the first record;
// while it can't be opened, records are dropped. Any thread may log, and records never interleave.
class CLogError
{
public:
    enum Flag : unsigned {
        Xml = 0x01,
        // In the plain form, writes "OPEN" and "CLOSE" around each record.
        Markers = 0x02,
        // Writes a record about the computer when the file is opened, and ends that record when the file is closed.
        Header = 0x04,
        // Flushes after every write, so that a crash loses nothing.
        AutoFlush = 0x20,
        // Writes a last message when the file is closed.
        Closing = 0x40,
    };

    CLogError() = default;
    virtual ~CLogError() { Close(); }

    void SetFlags(unsigned flags) { m_flags = flags; }
    // A file that is larger than this when it is opened gets the date added to its name, and a new file is begun. 0
    // means no limit.
    void SetMaxSize(qint64 bytes) { m_maxSize = bytes; }

    // With fallback, these set the second name, which is tried when the first can't be opened.
    void SetFileName(const QCString& name, bool fallback = false);
    void SetFileInLocalAppData(const QString& relative, bool fallback = false);
    void SetFileBesideModule(const QString& name, bool fallback = false);
    void SetStandardFile(const QString& company, const QString& product, bool fallback = false);
    // Returns the name that the file would get if it were set aside now for being too large.
    QCString GetRotatedFileName(bool fallback = false) const;

    // Opens the named file instead of the configured one, and appends to it.
    [[nodiscard]] bool Open(const QCString& name);
    bool EnsureOpen();
    // Puts the date into the file's name when it is larger than the maximum size.
    void RotateIfTooLarge(const QCString& name) const;
    // Closes the file without the closing records. The next record reopens it and writes no new header.
    void Suspend();
    void Close();
    void Flush();
    void FlushIfAutoFlush();

    void LogMessage(const QString& text, bool isError);
    void LogError(const QString& text) { WriteError(text, QDateTime::currentDateTime(), true); }
    // These two never throw, so a catch block may call them. The caller keeps ownership of the exception.
    void LogErrorAt(const QString& text, const QDateTime& time);
    void LogException(const QString& text, const ZentaException::CException* exception);
    void LogFileInfo(const QString& text, int line, const QString& file);
    // Logs the length of the data, and its first 1000 bytes both in hexadecimal and as characters.
    void LogBinary(const QString& tag, const QByteArray& data);

    // The functions below let a caller put a record together itself. Another thread's lines can come between the calls.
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

    // Guards the file. It is recursive because opening the file writes the header.
    std::recursive_mutex m_mutex;
    QCString m_fileName{"Generic LogFile.log"};
    QCString m_fallbackFileName;
    unsigned m_flags = AutoFlush;
    qint64 m_maxSize = 0;
    bool m_isSuspended = false;
    CTextFile m_file;
};
