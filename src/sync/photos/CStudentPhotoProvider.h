#pragma once

#include "sync/photos/CStudentPhotoProviderWorker.h"

#include <QQuickImageProvider>
#include <QSet>
#include <QThread>

// Gives the screens the photos of students, under "image://StudentPhoto/" and the student's id. Photos are kept in the
// user's folder and fetched again after a day. The QML engine owns the provider and calls it on a thread of its own,
// which waits for the download.
class CStudentPhotoProvider : public QQuickImageProvider
{
public:
    // The host isn't owned.
    explicit CStudentPhotoProvider(CSyncHost& host);
    ~CStudentPhotoProvider() override;

    // Returns an empty image when there is no photo. `size` receives the size before scaling.
    QImage requestImage(const QString& id, QSize* size, const QSize& requestedSize) override;

private:
    // Returns the path of the student's photo, which is downloaded first when needed; empty when there is none.
    QString FindPhoto(int student);
    [[nodiscard]] bool Download(int student, const QString& to, const CSyncIdentity& identity);

    CSyncHost& m_host;
    // The paths of photos that couldn't be fetched. They aren't asked for again in this run of the program.
    QSet<QString> m_missing;
    QThread m_thread;
    CStudentPhotoProviderWorker m_worker;
};
