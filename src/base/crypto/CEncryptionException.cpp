#include "base/crypto/CEncryptionException.h"

#include "base/strings/SafeString.h"

bool CEncryptionException::GetErrorMessage(ZnChar* buffer, int size, unsigned*) const
{
    if (m_code == NoKey)
        return false;
    const QCString message = QCString().Format(u"Encryption error %d", m_code);
    CopyWideBounded(buffer, size, message.GetWideBuffer(), message.size(), true);
    return true;
}
