#pragma once

#include "base/core/CCheckClassDerivates.h"
#include "base/strings/CSafeStringBuilder.h"
#include "base/strings/QCString.h"

namespace ZentaException {

// Root of the library's exceptions. They are made with new, thrown as a pointer and
// deleted by whoever catches them: hold them in a std::unique_ptr there.
class CException : public CCheckClassDerivates
{
public:
    ZN_OBJECT_CLASS(CException, CCheckClassDerivates)

    // Shows the message in a box and returns the chosen button (UserHooks::Answer). The flags select buttons and icon
    // as in UserHooks. Call it on the GUI thread.
    virtual int ReportError(int flags, const QCString& title);

    // Appends the message; false when there is none.
    virtual bool BuildErrorMessage(CSafeStringBuilder& out) const;

    // Copies the message into buffer, clipped to size and terminated. Leaves the
    // buffer alone and answers false when there is no message.
    virtual bool GetErrorMessage(ZnChar* buffer, int size, unsigned* helpContext = nullptr) const;
};

// Thrown when a write would overflow a buffer of fixed size.
class CMemoryException : public CException
{
public:
    ZN_OBJECT_CLASS(CMemoryException, CException)
};

// Thrown when the system can't do what was asked, for example lock a range of a file.
class CNotSupportedException : public CException
{
public:
    ZN_OBJECT_CLASS(CNotSupportedException, CException)
};

// Thrown to end an operation without showing a message.
class CUserException : public CException
{
public:
    ZN_OBJECT_CLASS(CUserException, CException)
};

} // namespace ZentaException

[[noreturn]] void ThrowMemoryException();
