#include "base/core/CException.h"

#include "base/core/UserHooks.h"
#include "base/strings/SafeString.h"

#include <QObject>

using ZentaException::CException;

int CException::ReportError(int flags, const QCString& title)
{
    CSafeStringBuilder message;
    BuildErrorMessage(message);
    const QString caption = title.isEmpty() ? QObject::tr("File exception") : QString(title);
    return UserHooks::Ask(caption, message.GetQCString(), flags);
}

bool CException::BuildErrorMessage(CSafeStringBuilder& out) const
{
    out.AppendQString(QObject::tr("Unspecified error occured."));
    return true;
}

bool CException::GetErrorMessage(ZnChar* buffer, int size, unsigned*) const
{
    CSafeStringBuilder message;
    if (!BuildErrorMessage(message))
        return false;
    CopyWideBounded(buffer, size, message.GetText(), message.GetLength(), true);
    return true;
}

void ThrowMemoryException()
{
    throw new ZentaException::CMemoryException;
}
