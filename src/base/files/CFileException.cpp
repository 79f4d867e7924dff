#include "base/files/CFileException.h"

#include <QObject>

namespace {

// A message is put together as head, before, the file's name, after and tail. Only head and tail are translated.
struct Pieces
{
    const char* head;
    const char* before;
    const char* after;
    const char* tail;
};

constexpr Pieces OfCause[] = {
    {QT_TRANSLATE_NOOP("QObject", "File"), " '", "' ", QT_TRANSLATE_NOOP("QObject", "not found")},
    {QT_TRANSLATE_NOOP("QObject", "Bad path to"), "'", "' ", nullptr},
    {QT_TRANSLATE_NOOP("QObject", "Too many files are open during opening of"), " '", "'", nullptr},
    {QT_TRANSLATE_NOOP("QObject", "Access denied to"), " '", "'", nullptr},
    {QT_TRANSLATE_NOOP("QObject", "Invalid File"), " '", "'", nullptr},
    {QT_TRANSLATE_NOOP("QObject", "Failure in removing current directory for"), " '", "' ", nullptr},
    {QT_TRANSLATE_NOOP("QObject", "Directory is full when writing to "), " '", "'", nullptr},
    {QT_TRANSLATE_NOOP("QObject", "Bad seek to"), " '", "' ", nullptr},
    {QT_TRANSLATE_NOOP("QObject", "Hardware error "), " '", "' ", nullptr},
    {QT_TRANSLATE_NOOP("QObject", "Sharing violation to"), " '", "' ", nullptr},
    {QT_TRANSLATE_NOOP("QObject", "Lock violation to"), " '", "' ", nullptr},
    {QT_TRANSLATE_NOOP("QObject", "disk full when operating to"), " '", "' ", nullptr},
    {QT_TRANSLATE_NOOP("QObject", "End of file reached for"), " '", "' ", nullptr},
};
constexpr Pieces InvalidHandle = {QT_TRANSLATE_NOOP("QObject", "Internal file handle to"), " '", "' ",
    QT_TRANSLATE_NOOP("QObject", "is invalid")};

// Chooses the message by the cause, or by the error number when the cause is None or Generic. Returns null when neither
// has a message.
const Pieces* FindPieces(int cause, int osError)
{
    if (cause >= QcFileException::FileNotFound && cause <= QcFileException::EndOfFile)
        return &OfCause[cause - QcFileException::FileNotFound];
    if (osError >= 2 && osError <= 5)
        return &OfCause[osError - 2];
    return osError == 6 ? &InvalidHandle : nullptr;
}

} // namespace

bool QcFileException::BuildErrorMessage(CSafeStringBuilder& out) const
{
    if (const Pieces* pieces = FindPieces(m_cause, m_osError)) {
        out.AppendQString(QObject::tr(pieces->head));
        out.AppendA(pieces->before);
        out.AppendQString(m_fileName);
        out.AppendA(pieces->after);
        if (pieces->tail)
            out.AppendQString(QObject::tr(pieces->tail));
        return true;
    }
    out.AppendQString(QObject::tr("File Exception file error"));
    out.AppendA(" ");
    out.AppendInt(m_cause);
    out.AppendA(" (");
    out.AppendQString(QObject::tr("os-error"));
    out.AppendA(" ");
    out.AppendInt(m_osError);
    out.AppendA("): '");
    out.AppendQString(m_fileName);
    out.AppendA("' ");
    out.AppendQString(QObject::tr("not found."));
    return true;
}

QCString QcFileException::GetErrorText() const
{
    CSafeStringBuilder message;
    BuildErrorMessage(message);
    return message.GetQCString();
}
