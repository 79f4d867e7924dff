#pragma once

#include "base/core/CException.h"

// Thrown when a request didn't reach its server or its reply broke off. It is made with new, and the catcher deletes
// it.
class CInternetException : public ZentaException::CException
{
public:
    ZN_OBJECT_CLASS(CInternetException, ZentaException::CException)

    // The description is used only with the code InternetError::ServerText.
    CInternetException(int context, int code, const QString& description = {})
        : m_code(code), m_context(context), m_description(description)
    {
    }

    int GetCode() const { return m_code; }
    int GetContext() const { return m_context; }

    // Gives the message in the user's language. For an unknown code it returns false and empties the buffer. A
    // description that doesn't fit whole is left out.
    bool GetErrorMessage(ZnChar* buffer, int size, unsigned* helpContext = nullptr) const override;

private:
    int m_code;
    int m_context;
    QString m_description;
};
