#pragma once

#include "model/config/CShownInfosConfiguration.h"

namespace Zadeve {

// How the week view draws the days, and which infos it shows. Owned by the in-memory store. Used on the GUI thread.
class CWeekConfiguration : public CShownInfosConfiguration
{
    Q_OBJECT
    Q_PROPERTY(bool showEmpty READ IsShowEmpty WRITE SetShowEmpty NOTIFY OptionsChanged)
    Q_PROPERTY(bool alignHours READ IsAlignHours WRITE SetAlignHours NOTIFY OptionsChanged)
    Q_PROPERTY(bool showConfig READ IsShowConfig WRITE SetShowConfig NOTIFY OptionsChanged)
public:
    using CShownInfosConfiguration::CShownInfosConfiguration;

    int GetPropertyID() const override { return 3; }
    void SetDefaults() override;
    void Serialize(CSafeStringBuilder& text) const override;
    void Deserialize(const QString& text) override;

    bool IsShowEmpty() const { return !(m_weekOptions & HideEmpty); }
    void SetShowEmpty(bool show) { SetWeekOption(HideEmpty, !show); }
    // When true, hours of different days that start together are drawn side by side.
    bool IsAlignHours() const { return m_weekOptions & AlignHours; }
    void SetAlignHours(bool align) { SetWeekOption(AlignHours, align); }
    bool IsShowConfig() const { return !(m_weekOptions & HideConfig); }
    void SetShowConfig(bool show) { SetWeekOption(HideConfig, !show); }

Q_SIGNALS:
    void OptionsChanged();

private:
    enum WeekOption { HideEmpty = 1, AlignHours = 2, HideConfig = 4 };

    void SetWeekOption(WeekOption option, bool isOn);
    void SetWeekOptions(int options);

    int m_weekOptions = 0;
};

} // namespace Zadeve
