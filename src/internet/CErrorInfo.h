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

// What is known of a request's last failure. It belongs to its request and that one's
// thread.
class ZN_INTERNET_EXPORT CErrorInfo
{
public:
    enum ErrorTypes { NoError = 0, InternetError = 1, FileError = 2, PageStatus = 3, OtherError = 4 };

    // What the operations with pointers answer: done, or a pointer is null.
    static constexpr int Ok = 0;
    static constexpr int NullPointer = static_cast<int>(0x80004003);

    CErrorInfo() = default;
    virtual ~CErrorInfo();
    CErrorInfo(const CErrorInfo&) = delete;
    CErrorInfo& operator=(const CErrorInfo&) = delete;

    virtual int GetLastFileError(int* cause, int* osError, QCString* fileName) const;
    virtual int GetLastInternetError(int* code, int* context) const;
    virtual int GetLastErrorMessage(QCString* message) const;
    // 200 unless a page status is what went wrong.
    virtual int GetLastPageState(int* state) const;

    ErrorTypes GetErrorType() const { return m_type; }
    void SetErrorType(ErrorTypes type) { m_type = type; }
    // A page status below 300 is no failure.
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

    // The message, else a text with the codes; empty when there is nothing to tell.
    bool GetDescription(CZniString& text) const;

    // The codes stay.
    void Reset();
    // Records the failure; without one, the last status of the request. Returns 0.
    int ShowError(const CZnHttpData* request, const ZentaException::CException* failure);
    // Records the status of an answered request unless it is 200; false when it has none.
    bool QueryStatus(const CHttpFile* file);

private:
    ErrorTypes m_type = NoError;
    int m_code = 0;
    int m_detail = 0;
    QCString m_fileName;
    QCString m_message;
};

} // namespace ZnInternet
