#pragma once

#include "sync/request/CHttpBase.h"

// Sends a file of changed rows.
class CUpload : public CHttpBase
{
public:
    CUpload() : CHttpBase("upload", "upload", CHttp::EncodingNone) {}

    // A success only when the service says that it took all rows. The file stays.
    CZnErrorDataPtr Upload(const QString& path, const CLoginData& login);
};
