#pragma once

#include "base/core/CException.h"

// A request that didn't reach its server, or whose reply broke off. Made with new, thrown
// and deleted by the catcher.
class CInternetException : public ZentaException::CException
{
public:
    ZN_OBJECT_CLASS(CInternetException, ZentaException::CException)

    // description belongs to InternetError::ServerText alone.
    CInternetException(int context, int code, const QString& description = {})
        : m_code(code), m_context(context), m_description(description) {}

    int GetCode() const { return m_code; }
    int GetContext() const { return m_context; }

    // In the user's language; false, and the buffer empty, for an unknown code. A
    // description that doesn't fit whole is left out.
    bool GetErrorMessage(ZnChar* buffer, int size, unsigned* helpContext = nullptr) const override;

private:
    int m_code;
    int m_context;
    QString m_description;
};
