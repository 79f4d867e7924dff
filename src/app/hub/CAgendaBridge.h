#pragma once

#include "model/memory/CAgendaHost.h"

class CAppData;

// The hub as the agenda's data know it.
class CAgendaBridge : public Zadeve::CAgendaHost
{
    Q_OBJECT
public:
    // The hub is still being made.
    explicit CAgendaBridge(CAppData& hub) : m_hub(hub) {}

    void RequestUpload() override;
    bool IsUserDataReady() const override;
    Zadeve::CValidItemDate GetReadRange(const Zadeve::CUserNoQObject& user, const COleDateTime& date) const override;
    QString GetCommonDataPath() const override;

private:
    CAppData& m_hub;
};
