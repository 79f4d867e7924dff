#pragma once

#include "base/core/CException.h"

// Thrown as a pointer when a cipher is misused or its key is wrong; the catcher deletes it.
class CEncryptionException : public ZentaException::CException
{
public:
    enum Code { NoKey = 0, BadChainMode = 1, BadFillMode = 2, NullKey = 3, EmptyKey = 4, BadLength = 5, WrongKey = 9 };

    explicit CEncryptionException(int code) : m_code(code) {}

    int GetCode() const { return m_code; }
    // Returns false for NoKey, which has no message.
    bool GetErrorMessage(ZnChar* buffer, int size, unsigned* helpContext = nullptr) const override;

private:
    int m_code;
};
