#include "report/output/run/PrintFailure.h"

#include "base/core/CException.h"
#include "base/core/UserHooks.h"
#include "report/output/desktop/RunOnGuiThread.h"
#include "widgets/dialogs/MessageBox.h"

#include <memory>

bool RunPrintStep(const std::function<void()>& step)
{
    try {
        step();
        return true;
    } catch (ZentaException::CException* thrown) {
        const std::unique_ptr<ZentaException::CException> exception(thrown);
        if (!exception->IsKindOf(&ZentaException::CUserException::Class))
            RunOnGuiThread([&] { exception->ReportError(0, {}); });
    } catch (const std::exception& exception) {
        RunOnGuiThread([&] {
            UserHooks::Ask(GetDefaultCaption(), QString::fromLocal8Bit(exception.what()), UserHooks::IconStop);
        });
    }
    return false;
}
