// The planner, which says when it shows the agenda and ends once it has synchronised.

#include "ReportFrame.h"

#include "app/hub/CAppData.h"
#include "app/program/CApplication.h"
#include "app/ui/CMainWindow.h"

#include <QTimer>

int main(int argc, char** argv)
{
    CApplication application(argc, argv);
    CAppData& hub = *CAppData::GetInstance();
    QObject::connect(&hub, &CAppData::UserDataReadyChanged, &application, [&](bool ready) {
        if (ready)
            ReportNextFrame(static_cast<CMainWindow*>(hub.GetMainWindow())->GetWindow());
    });
    QObject::connect(&hub, &CAppData::StatusChanged, &application, [] { QTimer::singleShot(500, &QApplication::quit); });
    return CApplication::exec();
}
