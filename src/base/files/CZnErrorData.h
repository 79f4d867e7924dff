#pragma once

#include "base/core/CReferenceObject.h"
#include "base/strings/QCString.h"

// The outcome of an operation, to be shown to the user. Held by CReferencePtr, from any
// thread; a null pointer means success.
class CZnErrorData : public CReferenceObject
{
public:
    // Which kind of failure it is; 0 for none.
    virtual int GetKind() const { return 0; }
    virtual bool IsError() const { return GetKind() != 0; }
    virtual bool IsSucceeded() const { return !IsError(); }
    virtual QCString GetText() const { return {}; }
};

using CZnErrorDataPtr = CReferencePtr<CZnErrorData>;
