#pragma once

#include "model/memory/CAgendaHost.h"

class CAppData;

// Passes the requests of the agenda's data on to the hub, which the model library doesn't know.
class CAgendaBridge : public Zadeve::CAgendaHost
{
    Q_OBJECT
public:
    // The hub is still under construction, so this only keeps the reference.
    explicit CAgendaBridge(CAppData& hub) : m_hub(hub) {}

    void RequestUpload() override;
    bool IsUserDataReady() const override;
    Zadeve::CValidItemDate GetReadRange(const Zadeve::CUserNoQObject& user, const COleDateTime& date) const override;
    QString GetCommonDataPath() const override;

private:
    CAppData& m_hub;
};
