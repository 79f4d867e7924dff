#include "sync/tables/UploadChanges.h"

#include "store/database/CZadeveSqLiteDB.h"
#include "sync/CSyncHost.h"
#include "sync/request/CTemporaryFile.h"
#include "sync/request/CUpload.h"
#include "sync/tables/CTableUploadFile.h"

#include <QMutexLocker>

SyncResult UploadChanges(CZadeveSqLiteDB& store, const CLoginData& login, const CRequestPatience& patience, CProgressInfo* progress)
{
    // Nothing may be marked between this selection and its confirmation.
    const QMutexLocker lock(&store.GetUploadLock());
    const Zadeve::CUserNoQObject user = login.GetUser();
    if (user.IsNull())
        return SyncResult::NotDone;

    const CTemporaryFile target;
    CTableUploadFile file(target.GetPath());
    const SyncResult written = file.WriteChangedTables(store, user);
    if (written != SyncResult::Success)
        return written;

    CUpload upload;
    upload.SetPatience(patience);
    upload.SetProgressInfo(progress);
    const bool isSent = file.Close() && !CHttpBase::IsFailure(upload.Upload(target.GetPath(), login));
    return isSent && CTableUploadFile::ConfirmUploadedRows(store, user) ? SyncResult::Success : SyncResult::Failed;
}
