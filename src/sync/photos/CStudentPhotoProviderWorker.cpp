#include "sync/photos/CStudentPhotoProviderWorker.h"

#include "base/files/CProgressInfo.h"
#include "sync/CSyncHost.h"
#include "sync/request/CDownloadStudentPhoto.h"
#include "sync/request/DeliverFile.h"

#include <QFileInfo>
#include <QThread>

bool CStudentPhotoProviderWorker::Download(int student, const QString& to, const CSyncIdentity& identity)
{
    Q_ASSERT(thread() == QThread::currentThread());
    struct CStop : CProgressInfo
    {
        explicit CStop(const CStudentPhotoProviderWorker& worker) : worker(worker) {}
        bool IsAborted() override { return worker.m_isStopped || worker.m_host.IsClosing(); }

        const CStudentPhotoProviderWorker& worker;
    } stop(*this);

    CDownloadStudentPhoto request(student);
    request.SetProgressInfo(&stop);
    if (CHttpBase::IsFailure(request.Run(nullptr, identity)))
        return false;
    if (!request.GetHeader(QStringLiteral("Content-type")).contains(QLatin1String("image")))
        return false;
    const QFileInfo target(to);
    return DeliverFile(request.GetReplyFile(), target.path(), target.fileName(), QFile::ReadOwner | QFile::WriteOwner);
}
