#include "app/program/CApplication.h"
#include "platform/processes/ProcessTimeZone.h"
#include "platform/processes/TerminationSignals.h"

int main(int argc, char** argv)
{
    KeepTimeZone();
    TerminationSignals::Catch();
    QCoreApplication::setAttribute(Qt::AA_EnableHighDpiScaling);
    QCoreApplication::setAttribute(Qt::AA_UseHighDpiPixmaps);
    // The sign-in's embedded browser needs this, but is loaded too late to set it itself.
    QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts);
    CApplication application(argc, argv);
    return application.Run();
}
