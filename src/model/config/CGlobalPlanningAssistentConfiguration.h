#pragma once

#include "model/config/CRecentInfosConfiguration.h"

namespace Zadeve {

// What every planning assistant shows. Owned by the in-memory store. GUI thread.
class CGlobalPlanningAssistentConfiguration : public QObject, public CUserConfiguration
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CRecentInfosConfiguration* recentInfos READ GetRecentInfos CONSTANT)
public:
    explicit CGlobalPlanningAssistentConfiguration(QObject* parent = nullptr);

    int GetPropertyID() const override { return 0; }
    void SetDefaults() override;
    void Serialize(CSafeStringBuilder& text) const override;
    // Then shows what teachers made, also in courses of others, and the user can't
    // change that.
    void Deserialize(const QString& text) override;

    CRecentInfosConfiguration* GetRecentInfos() { return &m_recentInfos; }

private:
    static constexpr int DefaultExtra = 2;

    CRecentInfosConfiguration m_recentInfos{this};
    // Only kept.
    int m_extra = DefaultExtra;
};

} // namespace Zadeve
