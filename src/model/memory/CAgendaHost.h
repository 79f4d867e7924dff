#pragma once

#include "model/base/CValidItemDate.h"
#include "model/base/TableNumber.h"

#include <QList>
#include <QObject>

namespace Zadeve {

struct CUserNoQObject;

// What the agenda's data needs of the program. The program sets its own before it
// makes the store; tests use a fake. It lives on the GUI thread.
class CAgendaHost : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;
    ~CAgendaHost() override;

    // Null before the program set one. Not owned.
    static CAgendaHost* GetCurrent();
    static void SetCurrent(CAgendaHost* host);

    // Asks the worker to upload at once. Returns right away.
    virtual void RequestUpload() = 0;

    // No load and no switch of the user's data is under way.
    virtual bool IsUserDataReady() const = 0;

    // The range around the date over which everything is there for the user.
    virtual CValidItemDate GetReadRange(const CUserNoQObject& user, const COleDateTime& date) const = 0;

    // The folder that all users of the school share. Any thread.
    virtual QString GetCommonDataPath() const = 0;

Q_SIGNALS:
    void UserDataReadyChanged(bool ready);
    // After a download: the tables that changed.
    void TablesUpdated(const QList<TableNumber>& tables);
};

} // namespace Zadeve
