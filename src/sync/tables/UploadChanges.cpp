#include "sync/tables/UploadChanges.h"

#include "base/files/CProgressInfo.h"
#include "base/files/CTemporaryFile.h"
#include "platform/files/FileLock.h"
#include "store/database/CZadeveSqLiteDB.h"
#include "sync/CSyncHost.h"
#include "sync/request/CUpload.h"
#include "sync/tables/CTableUploadFile.h"

#include <QDeadlineTimer>
#include <QThread>

namespace {

// False when the patience, in milliseconds, runs out or the progress object asks to stop.
bool WaitForLock(FileLock& lock, int patience, CProgressInfo* progress)
{
    constexpr int pause = 50;
    const QDeadlineTimer deadline(patience);
    FileLock::Attempt attempt = lock.TryLock();
    while (attempt == FileLock::Attempt::Busy && !deadline.hasExpired() && !(progress && progress->IsAborted())) {
        QThread::msleep(pause);
        attempt = lock.TryLock();
    }
    return attempt == FileLock::Attempt::Locked;
}

} // namespace

SyncResult UploadChanges(CZadeveSqLiteDB& store, const CLoginData& login, const CRequestPatience& patience,
    CProgressInfo* progress)
{
    const Zadeve::CUserNoQObject user = login.GetUser();
    if (user.IsNull())
        return SyncResult::NotDone;
    // The confirmation counts every marked row as sent, so no other planner may mark a row until this upload is over.
    FileLock lock(store.GetUploadLockPath());
    if (!WaitForLock(lock, patience.silence, progress))
        return SyncResult::Failed;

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
