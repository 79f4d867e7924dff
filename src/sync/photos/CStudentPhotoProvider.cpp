#include "sync/photos/CStudentPhotoProvider.h"

#include "platform/files/PrivateFolder.h"
#include "sync/CSyncHost.h"

#include <QDateTime>
#include <QFileInfo>
#include <QImageReader>

namespace {

// Returns no image when it has too many pixels, since a small file can hold a picture that fills the memory.
QImage ReadPhoto(const QString& path)
{
    constexpr qint64 maxPixels = 50'000'000;
    // The name has no ending, so the content tells the format.
    QImageReader reader(path);
    const QSize size = reader.size();
    return qint64(size.width()) * size.height() > maxPixels ? QImage() : reader.read();
}

} // namespace

CStudentPhotoProvider::CStudentPhotoProvider(CSyncHost& host)
    : QQuickImageProvider(QQuickImageProvider::Image, QQmlImageProviderBase::ForceAsynchronousImageLoading),
      m_host(host), m_worker(host)
{
    m_worker.moveToThread(&m_thread);
}

CStudentPhotoProvider::~CStudentPhotoProvider()
{
    m_worker.Stop();
    m_thread.quit();
    m_thread.wait();
}

QImage CStudentPhotoProvider::requestImage(const QString& id, QSize* size, const QSize& requestedSize)
{
    bool isNumber = false;
    const int student = id.toInt(&isNumber);
    const QString path = isNumber ? FindPhoto(student) : QString();
    if (path.isEmpty())
        return {};
    const QImage image = ReadPhoto(path);
    if (size)
        *size = image.size();
    return requestedSize.isValid() && !image.isNull()
               ? image.scaled(requestedSize, Qt::IgnoreAspectRatio, Qt::FastTransformation)
               : image;
}

QString CStudentPhotoProvider::FindPhoto(int student)
{
    // The folder and the request use the same copy of the login, since another school may have the same student ids.
    const CSyncIdentity identity = m_host.GetIdentity();
    if (!identity.login.IsLoggedIn())
        return {};
    const QString folder = m_host.GetUserDataPath(identity.login) + QStringLiteral("/StudentPhoto");
    const QString path = folder + '/' + QString::number(student);
    if (m_missing.contains(path) || !MakePrivateFolder(folder))
        return {};
    const QFileInfo photo(path);
    if (photo.exists()) {
        // When a newer photo can't be fetched, the old one serves.
        if (photo.lastModified() < QDateTime::currentDateTime().addDays(-1))
            static_cast<void>(Download(student, path, identity));
        return path;
    }
    if (Download(student, path, identity))
        return path;
    m_missing.insert(path);
    return {};
}

bool CStudentPhotoProvider::Download(int student, const QString& to, const CSyncIdentity& identity)
{
    if (!m_thread.isRunning())
        m_thread.start();
    bool isDone = false;
    QMetaObject::invokeMethod(
        &m_worker, [&] { return m_worker.Download(student, to, identity); }, Qt::BlockingQueuedConnection, &isDone);
    return isDone;
}
