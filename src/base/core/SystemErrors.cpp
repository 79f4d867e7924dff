#include "base/core/SystemErrors.h"

#include "base/strings/SafeString.h"
#include "platform/text/SystemMessage.h"

#include <cerrno>

QCString GetSystemErrorText(unsigned code)
{
    const QString message = SystemMessage(code);
    if (!message.isNull())
        return message;
    return QString::fromLatin1("Undocumented error %1(0x%2)").arg(code).arg(code, 0, 16);
}

bool GetSystemErrorText(unsigned code, ZnChar* buffer, int size)
{
    if (size <= 32 && SystemMessage(code).isNull())
        return false;
    CopyWideBounded(buffer, size, GetSystemErrorText(code).GetWideBuffer(), size, true);
    return true;
}

QCString GetLastErrorText()
{
    return GetSystemErrorText(static_cast<unsigned>(errno));
}

bool GetLastErrorText(ZnChar* buffer, int size)
{
    return GetSystemErrorText(static_cast<unsigned>(errno), buffer, size);
}

QCString GetHResultText(int hr)
{
    return QString::fromLatin1("HRESULT error %1").arg(hr);
}
