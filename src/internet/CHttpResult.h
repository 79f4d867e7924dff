#pragma once

#include "internet/InternetExport.h"

// The outcome of a request.
class ZN_INTERNET_EXPORT CHttpResult
{
public:
    enum Result {
        Success = 0,
        AccessDenied = 1,
        InternetFailure = 2, // the request's CErrorInfo tells more
        BadHeaders = 3,
        UnknownMode = 4,
        FileFailure = 5,
        Aborted = 6,
        HeaderNotAdded = 7,
        UnknownStatus = 8,
        NoRequest = 9,
        NotOpened = 1024,
        NoSession = 1025,
        Offline = 1026,
        InternetException = 1027,
        UnknownFailure = 1028,
        BadCabinet = 1029,
        FileNotOpened = 1030,
        EncryptionFailure = 1031,
        CompressionFailure = 1032,
        NothingToPost = 1033
    };

    CHttpResult(Result value = Success) : m_value(value) {}

    Result GetValue() const { return m_value; }
    void SetValue(Result value) { m_value = value; }
    bool Succeeded() const { return m_value == Success; }
    bool Failed() const { return m_value != Success; }

    bool operator==(Result other) const { return m_value == other; }
    bool operator!=(Result other) const { return m_value != other; }
    bool operator<(Result other) const { return m_value < other; }
    bool operator>(Result other) const { return m_value > other; }
    bool operator<=(Result other) const { return m_value <= other; }
    bool operator>=(Result other) const { return m_value >= other; }

    // Returns the result as an HRESULT: 0 for success, the usual code for a denied access, and otherwise the value in
    // this library's own range.
    int GetHresult() const
    {
        if (m_value == Success)
            return 0;
        return static_cast<int>(m_value == AccessDenied ? 0x80070005u : 0x85690000u | static_cast<unsigned>(m_value));
    }

private:
    Result m_value;
};
