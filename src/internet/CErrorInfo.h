#pragma once

#include "base/strings/QCString.h"
#include "internet/InternetExport.h"

class CHttpFile;
class CZnHttpData;

namespace ZentaException {
class CException;
}

namespace ZnInternet {

class CZniString;

// Describes the last failure of a request. The request owns it, and only the request's thread uses it.
class ZN_INTERNET_EXPORT CErrorInfo
{
public:
    enum ErrorTypes { NoError = 0, InternetError = 1, FileError = 2, PageStatus = 3, OtherError = 4 };

    // The functions that answer through pointers return Ok, or NullPointer when one of the pointers is null.
    static constexpr int Ok = 0;
    static constexpr int NullPointer = static_cast<int>(0x80004003);

    CErrorInfo() = default;
    virtual ~CErrorInfo();
    CErrorInfo(const CErrorInfo&) = delete;
    CErrorInfo& operator=(const CErrorInfo&) = delete;

    virtual int GetLastFileError(int* cause, int* osError, QCString* fileName) const;
    virtual int GetLastInternetError(int* code, int* context) const;
    virtual int GetLastErrorMessage(QCString* message) const;
    // Gives the HTTP status when that is what went wrong, and otherwise 200.
    virtual int GetLastPageState(int* state) const;

    ErrorTypes GetErrorType() const { return m_type; }
    void SetErrorType(ErrorTypes type) { m_type = type; }
    // An HTTP status below 300 counts as a success.
    bool Succeeded() const;
    bool Failed() const { return !Succeeded(); }

    int GetPageStatus() const;
    void SetPageStatus(int status);
    int GetLastInternetError() const { return m_code; }
    int GetLastFileErrorCause() const { return m_code; }
    int GetLastFileError() const { return m_detail; }
    int GetLastFileOsError() const { return m_detail; }
    QCString GetLastFileFilename() const { return m_fileName; }
    QCString GetMessageW() const { return m_message; }
    void SetMessage(const QCString& message) { m_message = message; }

    // Gives the message or, without one, a text with the codes. The text is empty when there is nothing to tell.
    bool GetDescription(CZniString& text) const;

    // Forgets the type of the failure and its texts, but keeps the codes.
    void Reset();
    // Despite its name this shows nothing: it records the failure or, when that is null, the request's last status. The
    // result carries no meaning.
    int ShowError(const CZnHttpData* request, const ZentaException::CException* failure);
    // Records the HTTP status of the reply unless it is 200. Returns false when there is no status.
    bool QueryStatus(const CHttpFile* file);

private:
    ErrorTypes m_type = NoError;
    int m_code = 0;
    int m_detail = 0;
    QCString m_fileName;
    QCString m_message;
};

} // namespace ZnInternet
