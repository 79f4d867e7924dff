#pragma once

#include "sync/photos/CStudentPhotoProviderWorker.h"

#include <QQuickImageProvider>
#include <QSet>
#include <QThread>

// The photos of students for the screens: "image://StudentPhoto/" and the student's id.
// They are kept for a day in the user's folder. The engine that owns it asks for them on a
// thread of its own, which waits for the service.
class CStudentPhotoProvider : public QQuickImageProvider
{
public:
    // The host isn't owned.
    explicit CStudentPhotoProvider(CSyncHost& host);
    ~CStudentPhotoProvider() override;

    // An empty image when there is no photo. size gets the size of the photo itself.
    QImage requestImage(const QString& id, QSize* size, const QSize& requestedSize) override;

private:
    // The student's file, up to date if possible; empty without a photo.
    QString FindPhoto(int student);
    [[nodiscard]] bool Download(int student, const QString& to, const CSyncIdentity& identity);

    CSyncHost& m_host;
    // Files of students without a photo: asked for once in a run of the program.
    QSet<QString> m_missing;
    QThread m_thread;
    CStudentPhotoProviderWorker m_worker;
};
