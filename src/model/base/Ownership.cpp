#include "model/base/Ownership.h"

#include <QQmlEngine>
#include <QThread>

#include <utility>

namespace Zadeve {

namespace {

thread_local CPromptDeletionScope* currentScope = nullptr;

} // namespace

void KeepForProgram(QObject* object)
{
    const QCoreApplication* application = QCoreApplication::instance();
    if (application && object->thread() != application->thread())
        object->moveToThread(application->thread());
    QQmlEngine::setObjectOwnership(object, QQmlEngine::CppOwnership);
}

void DeleteEntity(QObject* object)
{
    if (currentScope)
        currentScope->m_dropped.emplace_back(object);
    else
        DeleteQObject(object);
}

CPromptDeletionScope::CPromptDeletionScope() : m_outer(std::exchange(currentScope, this)) {}

CPromptDeletionScope::~CPromptDeletionScope()
{
    // Deleting an object may drop further objects, or delete children that are in the list too.
    for (; !m_dropped.empty(); m_dropped.pop_front())
        delete m_dropped.front().data();
    currentScope = m_outer;
}

} // namespace Zadeve
