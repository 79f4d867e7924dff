#include "app/program/CApplication.h"
#include "platform/processes/TerminationSignals.h"

int main(int argc, char** argv)
{
    TerminationSignals::Catch();
    QCoreApplication::setAttribute(Qt::AA_EnableHighDpiScaling);
    QCoreApplication::setAttribute(Qt::AA_UseHighDpiPixmaps);
    // The browser of the sign-in asks for it when it is loaded, which is too late.
    QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts);
    CApplication application(argc, argv);
    return application.Run();
}
