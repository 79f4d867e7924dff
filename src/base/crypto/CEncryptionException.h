#pragma once

#include "base/core/CException.h"

// Made with new, thrown and deleted by the catcher. The failed call changed nothing.
class CEncryptionException : public ZentaException::CException
{
public:
    enum Code {
        NoKey = 0,
        BadChainMode = 1,
        BadFillMode = 2,
        NullKey = 3,
        EmptyKey = 4,
        BadLength = 5,
        WrongKey = 9
    };

    explicit CEncryptionException(int code) : m_code(code) {}

    int GetCode() const { return m_code; }
    // There is none for NoKey.
    bool GetErrorMessage(ZnChar* buffer, int size, unsigned* helpContext = nullptr) const override;

private:
    int m_code;
};
