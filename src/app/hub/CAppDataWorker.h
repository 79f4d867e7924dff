#pragma once

#include "app/hub/CAppDataWorkerDo.h"

#include <QThread>
#include <QTimer>

// Lives on thread A: it has the timers of the automatic synchronisation, and hands one
// piece of work after the other to thread B, which it owns and always waits for.
class CAppDataWorker : public QObject
{
    Q_OBJECT
public:
    CAppDataWorker(CAppData& hub, CHubState& state, CUserMessages& messages, CWebService& service);
};
