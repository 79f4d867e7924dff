#include "Gallery/Database/CSqLiteError.h"

namespace ZnSqLite {

QCString CSqLiteError::GetName() const
{
    // BODY
    return {};
}

QCString CSqLiteError::ToText() const
{
    // BODY
    return {};
}

QCString CSqLiteError::ToLongText() const
{
    // BODY
    return {};
}

int CSqLiteError::ToHResult(bool) const
{
    // BODY
    return 0;
}

} // namespace ZnSqLite
