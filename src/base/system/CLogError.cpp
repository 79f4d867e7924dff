#include "base/system/CLogError.h"

#include "base/core/SystemErrors.h"
#include "base/files/CFileOperations.h"
#include "base/system/CModuleVersion.h"
#include "base/system/KnownFolders.h"
#include "base/text/NumberText.h"
#include "platform/files/LocalPath.h"
#include "platform/processes/ProcessAccount.h"

#include <QCoreApplication>
#include <QFileInfo>
#include <QSysInfo>

namespace {

constexpr int MaxDumpSize = 1000;
constexpr int MessageSize = 2048;

constexpr QLatin1String Error("Error");
constexpr QLatin1String Info("Info");
constexpr QLatin1String Computer("Computer");

QCString RotatedName(const QString& name)
{
    const QString path = ToLocalPath(name);
    const int point = path.lastIndexOf('.');
    const int end = point > path.lastIndexOf('/') ? point : path.size();
    return path.left(end) + COleDateTime::Now().Format(u".%Y%m%d %H%M%S") + path.mid(end);
}

template<class Write> void WriteWithoutThrowing(const Write& write) noexcept
{
    try {
        write();
    } catch (ZentaException::CException* exception) {
        delete exception;
    } catch (...) {
        // The log is the last resort: there is nobody else to tell.
    }
}

} // namespace

void CLogError::SetFileName(const QCString& name, bool fallback)
{
    const Locker locker(m_mutex);
    if (!fallback)
        Close();
    (fallback ? m_fallbackFileName : m_fileName) = name;
}

void CLogError::SetFileInLocalAppData(const QString& relative, bool fallback)
{
    const QString folder = GetKnownFolderPath(CKnownFolder::LocalAppData);
    const QString path = ToLocalPath(relative);
    SetFileName(folder + (path.startsWith('/') ? QString() : QStringLiteral("/")) + path, fallback);
}

void CLogError::SetFileBesideModule(const QString& name, bool fallback)
{
    SetFileName(QCoreApplication::applicationDirPath() + '/' + name, fallback);
}

void CLogError::SetStandardFile(const QString& company, const QString& product, bool fallback)
{
    SetFileInLocalAppData(QStringLiteral("%1/%2/%2.log").arg(company, product), fallback);
}

QCString CLogError::GetRotatedFileName(bool fallback) const
{
    return RotatedName(fallback ? m_fallbackFileName : m_fileName);
}

void CLogError::RotateIfTooLarge(const QCString& name) const
{
    if (m_maxSize != 0 && QFileInfo(ToLocalPath(name)).size() > m_maxSize)
        // A log that can't be moved aside goes on growing.
        static_cast<void>(MoveFileCompat(name, RotatedName(name), 0));
}

bool CLogError::Open(const QCString& name)
{
    const Locker locker(m_mutex);
    if (m_file.IsOpen())
        Close();
    RotateIfTooLarge(name);
    // Without the folder, the file doesn't open.
    static_cast<void>(CreateDirectoryPath(name));
    if (!m_file.Open(name, false))
        return false;
    m_file.Seek(QcFile::FromEnd, 0);
    if (!std::exchange(m_isSuspended, false) && Has(Header))
        WriteHeader();
    return true;
}

bool CLogError::EnsureOpen()
{
    const Locker locker(m_mutex);
    return m_file.IsOpen() || Open(m_fileName) || (!m_fallbackFileName.isEmpty() && Open(m_fallbackFileName));
}

void CLogError::Suspend()
{
    const Locker locker(m_mutex);
    if (!m_file.IsOpen())
        return;
    m_isSuspended = true;
    // A log that can't be written has nobody to tell.
    static_cast<void>(m_file.Close());
}

void CLogError::Close()
{
    const Locker locker(m_mutex);
    if (m_isSuspended && Has(Header))
        EnsureOpen();
    if (!m_file.IsOpen())
        return;
    if (Has(Closing))
        WriteMessage(Error, QStringLiteral("Logfile Closed"), false);
    if (Has(Header))
        WriteClose(Computer, true);
    static_cast<void>(m_file.Close());
}

void CLogError::Flush()
{
    const Locker locker(m_mutex);
    // A log that can't be written has nobody to tell.
    static_cast<void>(m_file.Flush());
}

void CLogError::FlushIfAutoFlush()
{
    if (Has(AutoFlush))
        Flush();
}

void CLogError::WriteLine(const QString& text, bool lineEnd)
{
    const Locker locker(m_mutex);
    if (!EnsureOpen())
        return;
    m_file.WriteString(lineEnd ? text + '\n' : text);
    FlushIfAutoFlush();
}

void CLogError::WriteOpen(const QString& tag, bool lineEnd)
{
    if (Has(Xml))
        WriteLine('<' + tag + '>', lineEnd);
    else if (Has(Markers))
        WriteLine(tag + QLatin1String(" OPEN"), lineEnd);
    else
        WriteLine(tag, true);
}

void CLogError::WriteClose(const QString& tag, bool lineEnd)
{
    if (Has(Xml))
        WriteLine(QLatin1String("</") + tag + '>', lineEnd);
    else if (Has(Markers))
        WriteLine(tag + QLatin1String(" CLOSE"), lineEnd);
    else
        WriteLine({}, lineEnd);
}

void CLogError::WriteEntry(const QString& tag, const QString& value, bool lineEnd, bool valueOnly)
{
    if (Has(Xml))
        WriteLine('<' + tag + '>' + value + QLatin1String("</") + tag + '>', lineEnd);
    else
        WriteLine(valueOnly ? value : tag + QLatin1String(": ") + value, lineEnd);
}

void CLogError::WriteElement(const QString& tag, double value)
{
    WriteElement(tag, FormatDoubleFixed(value, -1, 0));
}

void CLogError::WriteDate(const QDateTime& time)
{
    WriteElement(QStringLiteral("Date"), COleDateTime(time).Format(u"%d/%m/%Y %H:%M:%S"));
}

void CLogError::WriteHResult(const QString& tag, int hr)
{
    WriteElement(tag,
        QStringLiteral("0x%1=%2: %3").arg(static_cast<unsigned>(hr), 0, 16).arg(hr).arg(GetHResultText(hr)));
}

void CLogError::WriteHeader()
{
    const QString name = QSysInfo::machineHostName().left(64);
    CModuleVersion version;
    version.LoadModule({});
    WriteOpen(Computer, true);
    WriteElement(QStringLiteral("Computername"), name.isEmpty() ? QStringLiteral("Unknown Computer") : name);
    WriteDate();
    WriteElement(QStringLiteral("Username"), ProcessAccountName());
    WriteElement(QStringLiteral("Filename"), GetApplicationFilePath());
    WriteElement(QStringLiteral("Version"), version.GetFileVersion());
    WriteElement(QStringLiteral("QVersion"), QCoreApplication::applicationVersion());
}

void CLogError::WriteMessage(const QString& kind, const QString& text, bool valueOnly)
{
    if (Has(Xml))
        WriteOpen(kind, true);
    WriteDate();
    WriteEntry(QStringLiteral("Message"), text, true, valueOnly);
    if (Has(Xml))
        WriteClose(kind, true);
    else
        WriteLine({}, true);
}

void CLogError::LogMessage(const QString& text, bool isError)
{
    const Locker locker(m_mutex);
    WriteMessage(isError ? Error : Info, text, !isError);
}

void CLogError::WriteError(const QString& text, const QDateTime& time, bool lineEndAfterOpen)
{
    const Locker locker(m_mutex);
    WriteOpen(Error, lineEndAfterOpen);
    WriteDate(time);
    WriteElement(Info, text);
    WriteClose(Error, true);
}

void CLogError::LogErrorAt(const QString& text, const QDateTime& time)
{
    WriteWithoutThrowing([&] { WriteError(text, time, false); });
}

void CLogError::LogException(const QString& text, const ZentaException::CException* exception)
{
    WriteWithoutThrowing([&] { exception ? WriteException(text, *exception) : WriteLine(text, false); });
}

void CLogError::WriteException(const QString& text, const ZentaException::CException& exception)
{
    const Locker locker(m_mutex);
    ZnChar message[MessageSize] = {};
    exception.GetErrorMessage(message, MessageSize);
    WriteOpen(Error, false);
    WriteDate();
    WriteElement(QStringLiteral("Msg"), ToQString(message));
    WriteElement(Info, text);
    WriteClose(Error, true);
}

void CLogError::LogFileInfo(const QString& text, int line, const QString& file)
{
    const Locker locker(m_mutex);
    const QString tag = QStringLiteral("FileInfo");
    WriteOpen(tag, true);
    WriteElement(QStringLiteral("File"), file);
    WriteElement(QStringLiteral("Line"), line);
    WriteElement(Info, text);
    WriteClose(tag, true);
}

void CLogError::LogBinary(const QString& tag, const QByteArray& data)
{
    const QByteArray shown = data.left(MaxDumpSize);
    QByteArray characters = shown;
    characters.replace('\0', "");
    const char* const more = data.size() > MaxDumpSize ? "..." : "";
    WriteElement(tag, QStringLiteral(" Length=%1\n%2\n").arg(data.size()).arg(QString::fromLatin1(shown.toHex()))
                          + QString::fromLatin1(characters) + QLatin1String(more) + '\n');
}
