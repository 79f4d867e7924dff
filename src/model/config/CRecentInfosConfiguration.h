#pragma once

#include "model/config/CInfoConfiguration.h"
#include "model/config/CShownInfosConfiguration.h"

namespace Zadeve {

// Which infos a list of recent infos shows, and which parts of them. Owned by the in-memory store, or by the planning
// assistant's configuration. Used on the GUI thread.
class CRecentInfosConfiguration : public CShownInfosConfiguration
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CInfoConfiguration* infoConfiguration READ GetInfoConfiguration CONSTANT)
public:
    explicit CRecentInfosConfiguration(QObject* parent = nullptr);

    int GetPropertyID() const override { return 1; }
    void SetDefaults() override;
    void Serialize(CSafeStringBuilder& text) const override;
    void Deserialize(const QString& text) override;

    CInfoConfiguration* GetInfoConfiguration() { return &m_infoConfiguration; }

Q_SIGNALS:
    void OptionsChanged();

private:
    void ShowClasses();

    CInfoConfiguration m_infoConfiguration{this};
    // A field of the stored text that has no effect. It is written back as it was read.
    int m_extra = 0;
};

} // namespace Zadeve
