#include "internet/transport/CInternetFile.h"

#include "internet/transport/CHttpSession.h"
#include "internet/transport/HttpTransfer.h"
#include "internet/transport/InternetError.h"

CInternetFile::CInternetFile(CInternetConnection& connection, const QString& objectName, Mode mode)
    : m_connection(connection), m_objectName(objectName), m_mode(mode)
{
}

CInternetFile::~CInternetFile() = default;

HttpTransfer& CInternetFile::GetTransfer() const
{
    if (!m_transfer)
        GetSession().ThrowError(InternetError::NotOpen);
    return *m_transfer;
}

void CInternetFile::SetTransfer(std::unique_ptr<HttpTransfer> transfer)
{
    m_transfer = std::move(transfer);
    m_mode = Mode::ReadWrite;
}

int CInternetFile::Read(void* buffer, int count)
{
    if (m_mode == Mode::Write)
        GetSession().ThrowError(InternetError::NotOpen);
    return GetTransfer().Read(static_cast<char*>(buffer), count);
}

void CInternetFile::Write(const void* bytes, qint64 count)
{
    if (m_mode == Mode::Read)
        GetSession().ThrowError(InternetError::NotOpen);
    GetTransfer().Write(static_cast<const char*>(bytes), count);
}

void CInternetFile::Close()
{
    m_transfer.reset();
}
