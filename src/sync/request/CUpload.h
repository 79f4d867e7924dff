#pragma once

#include "sync/request/CHttpBase.h"

// Sends a file of changed rows.
class CUpload : public CHttpBase
{
public:
    CUpload() : CHttpBase("upload", "upload", CHttp::EncodingNone) {}

    // Succeeds only when the service confirms that it took the rows. The file isn't removed.
    CZnErrorDataPtr Upload(const QString& path, const CLoginData& login);
};
