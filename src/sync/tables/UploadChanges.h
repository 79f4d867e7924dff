#pragma once

#include "sync/SyncResult.h"
#include "sync/request/CRequestPatience.h"

class CProgressInfo;
class CZadeveSqLiteDB;
struct CLoginData;

// Sends all that was saved and not sent yet; returns NotDone when there is nothing. Rows that fail are sent again by
// the next upload. It waits for another planner's upload as long as it would for a silent service, and then fails
// without having marked anything. A background upload should pass a CStopCheck, so that closing needn't wait for it.
SyncResult UploadChanges(CZadeveSqLiteDB& store, const CLoginData& login, const CRequestPatience& patience = {},
    CProgressInfo* progress = nullptr);
