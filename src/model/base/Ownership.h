#pragma once

#include "base/core/CReferenceObject.h"

#include <QPointer>

#include <deque>
#include <memory>
#include <type_traits>

// Who deletes the agenda's objects, and when.
namespace Zadeve {

// Call this before a screen sees an object that the program owns. It keeps QML from deleting the object, and moves the
// object to the GUI thread when a loading thread created it. Member objects only move along when they are its children.
void KeepForProgram(QObject* object);

// Deletes the object when the event loop runs next, so that a screen can still read it in the event that drops it.
// Within a CPromptDeletionScope it is deleted at the end of that scope.
void DeleteEntity(QObject* object);

// Collects the objects that its thread passes to DeleteEntity, and deletes them in that order when it ends. Use it only
// for objects that no screen has seen. Objects dropped before the scope began still wait for the event loop.
class CPromptDeletionScope
{
public:
    CPromptDeletionScope();
    ~CPromptDeletionScope();
    Q_DISABLE_COPY(CPromptDeletionScope)

private:
    friend void DeleteEntity(QObject* object);

    CPromptDeletionScope* const m_outer;
    std::deque<QPointer<QObject>> m_dropped;
};

// Deletes a plain record at once, and a QObject through DeleteEntity.
struct CEntityDeleter
{
    template<class T> void operator()(T* object) const
    {
        if constexpr (std::is_base_of_v<QObject, T>)
            DeleteEntity(object);
        else
            delete object;
    }
};

template<class T> using CEntityPtr = std::unique_ptr<T, CEntityDeleter>;

} // namespace Zadeve
