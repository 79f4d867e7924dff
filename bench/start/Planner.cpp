// The planner as StartBench.cpp starts it: it prints a line when the agenda is shown, and then ends by itself.

#include "ReportFrame.h"

#include "app/hub/CAppData.h"
#include "app/program/CApplication.h"
#include "app/ui/CMainWindow.h"
#include "platform/processes/ProcessTimeZone.h"

#include <QTimer>

int main(int argc, char** argv)
{
    KeepTimeZone();
    CApplication application(argc, argv);
    CAppData& hub = *CAppData::GetInstance();
    QObject::connect(&hub, &CAppData::UserDataReadyChanged, &application, [&](bool ready) {
        if (ready)
            ReportNextFrame(static_cast<CMainWindow*>(hub.GetMainWindow())->GetWindow());
    });
    QObject::connect(&hub, &CAppData::StatusChanged, &application,
        [] { QTimer::singleShot(500, &QApplication::quit); });
    return CApplication::exec();
}
