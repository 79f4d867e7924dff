#pragma once

#include "model/config/CRecentInfosConfiguration.h"

namespace Zadeve {

// What every planning assistant shows. Owned by the in-memory store. Used on the GUI thread.
class CGlobalPlanningAssistentConfiguration : public QObject, public CUserConfiguration
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CRecentInfosConfiguration* recentInfos READ GetRecentInfos CONSTANT)
public:
    explicit CGlobalPlanningAssistentConfiguration(QObject* parent = nullptr);

    int GetPropertyID() const override { return 0; }
    void SetDefaults() override;
    void Serialize(CSafeStringBuilder& text) const override;
    // Whatever the text says, the assistant then shows what teachers made, in the courses of others too, and the user
    // can't change that.
    void Deserialize(const QString& text) override;

    CRecentInfosConfiguration* GetRecentInfos() { return &m_recentInfos; }

private:
    static constexpr int DefaultExtra = 2;

    CRecentInfosConfiguration m_recentInfos{this};
    // A field of the stored text that has no effect. It is written back as it was read.
    int m_extra = DefaultExtra;
};

} // namespace Zadeve
