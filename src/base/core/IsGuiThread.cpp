#include "base/core/IsGuiThread.h"

#include <QCoreApplication>
#include <QThread>

bool IsGuiThread()
{
    const QCoreApplication* const application = QCoreApplication::instance();
    return application && application->thread() == QThread::currentThread();
}
