#include "report/output/desktop/RunOnGuiThread.h"

#include "base/core/IsGuiThread.h"

#include <QCoreApplication>

#include <exception>

void RunOnGuiThread(const std::function<void()>& work)
{
    if (IsGuiThread()) {
        work();
        return;
    }
    std::exception_ptr failure;
    const auto guarded = [&] {
        // No exception may pass through Qt's event loop.
        try {
            work();
        } catch (...) {
            failure = std::current_exception();
        }
    };
    QMetaObject::invokeMethod(qApp, guarded, Qt::BlockingQueuedConnection);
    if (failure)
        std::rethrow_exception(failure);
}
