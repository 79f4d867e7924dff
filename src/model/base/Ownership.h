#pragma once

#include "base/core/CReferenceObject.h"

#include <QPointer>

#include <deque>
#include <memory>
#include <type_traits>

// Who deletes the agenda's objects, and when.
namespace Zadeve {

// Before screens see an object that the program owns: QML never deletes it, and it
// moves to the GUI thread when a loading thread made it. Its members need it as parent
// to move along.
void KeepForProgram(QObject* object);

// The object goes when the event loop runs next, so that a screen can still read it in the
// event that drops it. Within a CPromptDeletionScope it goes at the end of that.
void DeleteEntity(QObject* object);

// Deletes, as it ends, the objects that its thread dropped while it lived, in their order. It is
// for objects that no screen has seen; what was dropped before it still waits for the event loop.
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

// Plain records go at once, QObjects as DeleteEntity has it.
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
