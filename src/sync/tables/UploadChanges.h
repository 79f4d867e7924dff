#pragma once

#include "sync/SyncResult.h"
#include "sync/request/CRequestPatience.h"

class CProgressInfo;
class CZadeveSqLiteDB;
struct CLoginData;

// Sends all that was saved and not sent yet. NotDone: there was nothing. What fails is sent
// again by the next upload. It waits for an upload of another planner as long as it would for a
// silent service, and then fails without having marked anything. In the background give a
// CStopCheck, so that neither closing nor another step waits for it.
SyncResult UploadChanges(CZadeveSqLiteDB& store, const CLoginData& login, const CRequestPatience& patience = {},
    CProgressInfo* progress = nullptr);
