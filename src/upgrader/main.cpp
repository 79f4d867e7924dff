#include "upgrader/CZentaUpgraderModule.h"

#include <QCoreApplication>

int main(int argc, char** argv)
{
    const QCoreApplication application(argc, argv);
    return CZentaUpgraderModule(UpgraderPlaces::Configured()).Main(application.arguments().mid(1));
}
