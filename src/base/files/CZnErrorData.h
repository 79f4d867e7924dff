#pragma once

#include "base/core/CReferenceObject.h"
#include "base/strings/QCString.h"

// Describes the outcome of an operation in a form that can be shown to the user. Any thread may hold it through a
// CZnErrorDataPtr; a null pointer means success.
class CZnErrorData : public CReferenceObject
{
public:
    // Returns the number of the kind of failure, or 0 for success.
    virtual int GetKind() const { return 0; }
    virtual bool IsError() const { return GetKind() != 0; }
    virtual bool IsSucceeded() const { return !IsError(); }
    virtual QCString GetText() const { return {}; }
};

using CZnErrorDataPtr = CReferencePtr<CZnErrorData>;
