#pragma once

#include <QMap>
#include <QStringList>

#include <functional>
#include <vector>

// The print server that all tests of this program see, because the program defines CUPS' functions itself; Qt then uses
// them too. Without an object of this class there are no printers.
class FakePrintServer
{
public:
    struct Job
    {
        int number;
        QString title;
        QMap<QString, QString> options;
        QByteArray pdf;
    };

    FakePrintServer();
    ~FakePrintServer();
    Q_DISABLE_COPY(FakePrintServer)

    // The jobs that were accepted and not taken back.
    std::vector<Job> jobs;
    // The queue refuses every job after so many.
    int limit = 100;
    // What happens while the server takes that job; they count from 1.
    std::function<void(int number)> duringJob;
};
