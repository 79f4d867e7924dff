#pragma once

#include "base/core/CReferenceObject.h"

#include <memory>
#include <type_traits>

// Who deletes the agenda's objects, and when.
namespace Zadeve {

// Before screens see an object that the program owns: QML never deletes it, and it
// moves to the GUI thread when a loading thread made it. Its members need it as parent
// to move along.
void KeepForProgram(QObject* object);

// Plain records go at once. QObjects go when the event loop runs next, so that a screen
// can still read them in the event that drops them.
struct CEntityDeleter
{
    template<class T> void operator()(T* object) const
    {
        if constexpr (std::is_base_of_v<QObject, T>)
            DeleteQObject(object);
        else
            delete object;
    }
};

template<class T> using CEntityPtr = std::unique_ptr<T, CEntityDeleter>;

} // namespace Zadeve
