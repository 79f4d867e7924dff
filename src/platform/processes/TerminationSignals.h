#pragma once

#include <QObject>

// Brings SIGTERM, SIGHUP and SIGINT into the event loop of the thread that makes it. A
// process has one at most.
class TerminationSignals : public QObject
{
    Q_OBJECT
public:
    // From here on, and for the rest of the process's life, the three signals don't end it.
    // It needs no application object: a signal that comes early waits for the event loop.
    static void Catch();

    TerminationSignals();

Q_SIGNALS:
    // Emitted for the first signal alone, from whatever event loop is running.
    void Received();
};
