#include "internet/CErrorInfo.h"

#include "internet/CZniString.h"
#include "internet/files/CFileException.h"
#include "internet/request/CZnHttpData.h"
#include "internet/transport/CHttpFile.h"
#include "internet/transport/CInternetException.h"

namespace {

QCString GetMessageOf(const ZentaException::CException& failure)
{
    ZnChar message[1024];
    return failure.GetErrorMessage(message, 1024) ? QCString(message) : QCString();
}

template<class Value> bool Give(Value* out, const Value& value)
{
    if (out)
        *out = value;
    return out != nullptr;
}

} // namespace

namespace ZnInternet {

CErrorInfo::~CErrorInfo() = default;

int CErrorInfo::GetLastFileError(int* cause, int* osError, QCString* fileName) const
{
    if (!cause || !osError || !fileName)
        return NullPointer;
    *cause = m_code;
    *osError = m_detail;
    *fileName = m_fileName;
    return Ok;
}

int CErrorInfo::GetLastInternetError(int* code, int* context) const
{
    if (!code || !context)
        return NullPointer;
    *code = m_code;
    *context = m_detail;
    return Ok;
}

int CErrorInfo::GetLastErrorMessage(QCString* message) const
{
    return Give(message, m_message) ? Ok : NullPointer;
}

int CErrorInfo::GetLastPageState(int* state) const
{
    return Give(state, GetPageStatus()) ? Ok : NullPointer;
}

bool CErrorInfo::Succeeded() const
{
    return m_type == NoError || (m_type == PageStatus && m_code < 300);
}

int CErrorInfo::GetPageStatus() const
{
    return m_type == PageStatus ? m_code : 200;
}

void CErrorInfo::SetPageStatus(int status)
{
    m_type = PageStatus;
    m_code = status;
}

bool CErrorInfo::GetDescription(CZniString& text) const
{
    QCString description = m_message;
    if (description.isEmpty()) {
        switch (m_type) {
        case InternetError: description.Format(u"WinInit Error code %d (Context=%d)", m_code, m_detail); break;
        case FileError: description.Format(u"File Error cause=%d osError=%d %s", m_code, m_detail, m_fileName); break;
        case PageStatus: description.Format(u"Page state = %d", m_code); break;
        default: break;
        }
    }
    text.Set(description);
    return true;
}

void CErrorInfo::Reset()
{
    m_type = NoError;
    m_fileName.clear();
    m_message.clear();
}

int CErrorInfo::ShowError(const CZnHttpData* request, const ZentaException::CException* failure)
{
    Reset();
    m_type = OtherError;
    if (!failure) {
        if (request && request->GetLastStatus() != 200)
            SetPageStatus(request->GetLastStatus());
        return 0;
    }
    m_message = GetMessageOf(*failure);
    if (failure->IsKindOf(&CInternetException::Class)) {
        const auto& internet = static_cast<const CInternetException&>(*failure);
        m_type = InternetError;
        m_code = internet.GetCode();
        m_detail = internet.GetContext();
    } else if (failure->IsKindOf(&ZnFile::CFileException::Class)) {
        const auto& file = static_cast<const ZnFile::CFileException&>(*failure);
        m_type = FileError;
        m_code = file.GetCause();
        m_detail = file.GetOsError();
        m_fileName = file.GetFileName();
    }
    return 0;
}

bool CErrorInfo::QueryStatus(const CHttpFile* file)
{
    int status = 0;
    if (!file || !file->QueryStatus(status))
        return false;
    if (status != 200)
        SetPageStatus(status);
    return true;
}

} // namespace ZnInternet
