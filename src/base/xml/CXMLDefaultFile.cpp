#include "base/xml/CXMLDefaultFile.h"

#include "platform/files/LocalPath.h"

bool CXMLDefaultFile::Open(const QString& path)
{
    Close();
    m_file.setFileName(ToLocalPath(path));
    if (!m_file.open(QIODevice::ReadOnly))
        return false;
    Attach(&m_file, GetCodec());
    return true;
}
