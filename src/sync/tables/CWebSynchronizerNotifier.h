#pragma once

#include "sync/tables/CTableStatus.h"

#include <QList>
#include <QObject>

// Tells the screens how a synchronisation goes. It lives on the GUI thread, but its signals are emitted on worker B.
class CWebSynchronizerNotifier : public QObject
{
    Q_OBJECT
public:
    explicit CWebSynchronizerNotifier(QObject* parent = nullptr);
    ~CWebSynchronizerNotifier() override;

    // The notifier that synchronisations report to. It isn't owned, and is null until the program sets it.
    static CWebSynchronizerNotifier* GetCurrent();
    static void SetCurrent(CWebSynchronizerNotifier* notifier);

Q_SIGNALS:
    void TablesUpdated(const QList<CTableStatus::Table>& updatedTables);
    // The percentage runs from 0 to 100.
    void Progress(int percent);
};
