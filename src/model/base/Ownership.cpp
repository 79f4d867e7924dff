#include "model/base/Ownership.h"

#include <QQmlEngine>
#include <QThread>

namespace Zadeve {

void KeepForProgram(QObject* object)
{
    const QCoreApplication* application = QCoreApplication::instance();
    if (application && object->thread() != application->thread())
        object->moveToThread(application->thread());
    QQmlEngine::setObjectOwnership(object, QQmlEngine::CppOwnership);
}

} // namespace Zadeve
