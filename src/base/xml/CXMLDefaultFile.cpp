#include "base/xml/CXMLDefaultFile.h"

bool CXMLDefaultFile::Open(const QString& path)
{
    Close();
    m_file.setFileName(path);
    if (!m_file.open(QIODevice::ReadOnly))
        return false;
    Attach(&m_file, GetCodec());
    return true;
}
