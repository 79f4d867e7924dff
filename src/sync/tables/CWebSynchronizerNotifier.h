#pragma once

#include "sync/tables/CTableStatus.h"

#include <QList>
#include <QObject>

// Tells the screens how synchronising goes. Lives on the GUI thread; runs emit its signals
// from theirs.
class CWebSynchronizerNotifier : public QObject
{
    Q_OBJECT
public:
    explicit CWebSynchronizerNotifier(QObject* parent = nullptr);
    ~CWebSynchronizerNotifier() override;

    // The one that runs report to. Null before the program set it. Not owned.
    static CWebSynchronizerNotifier* GetCurrent();
    static void SetCurrent(CWebSynchronizerNotifier* notifier);

Q_SIGNALS:
    void TablesUpdated(const QList<CTableStatus::Table>& updatedTables);
    // 0 to 100.
    void Progress(int percent);
};
