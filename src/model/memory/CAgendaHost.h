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

    // The current host isn't owned, and is null until the program sets it.
    static CAgendaHost* GetCurrent();
    static void SetCurrent(CAgendaHost* host);

    // Asks the worker to upload at once. Returns right away.
    virtual void RequestUpload() = 0;

    // True when the user's data are neither being loaded nor being switched.
    virtual bool IsUserDataReady() const = 0;

    // The range around the date for which all of the user's data were downloaded.
    virtual CValidItemDate GetReadRange(const CUserNoQObject& user, const COleDateTime& date) const = 0;

    // The folder that all users of the school share. May be called on any thread.
    virtual QString GetCommonDataPath() const = 0;

Q_SIGNALS:
    void UserDataReadyChanged(bool ready);
    // Emitted after a download, with the tables that changed.
    void TablesUpdated(const QList<TableNumber>& tables);
};

} // namespace Zadeve
