#pragma once

#include "model/config/CUserConfiguration.h"

#include <QObject>

namespace Zadeve {

// How the day view draws hours and infos. Owned by the in-memory store. Used on the GUI thread.
class CDayConfiguration : public QObject, public CUserConfiguration
{
    Q_OBJECT
    Q_PROPERTY(Options options READ GetOptions WRITE SetOptions NOTIFY OptionsChanged)
    Q_PROPERTY(int maxPreviewLines READ GetMaxPreviewLines WRITE SetMaxPreviewLines NOTIFY MaxPreviewLinesChanged)
    Q_PROPERTY(
        bool hasMaxPreviewLines READ HasMaxPreviewLines WRITE SetHasMaxPreviewLines NOTIFY MaxPreviewLinesChanged)
public:
    enum Option {
        O_None = 0,
        O_ColorCategory = 1,
        O_ShowCategoryName = 2,
        O_ShowCourseStartEnd = 4,
        O_HideConfig = 8,
        O_ShowCoCourses = 16
    };
    Q_DECLARE_FLAGS(Options, Option)
    Q_FLAG(Options)

    explicit CDayConfiguration(QObject* parent = nullptr) : QObject(parent) {}

    int GetPropertyID() const override { return 2; }
    void SetDefaults() override;
    void Serialize(CSafeStringBuilder& text) const override;
    void Deserialize(const QString& text) override;

    Options GetOptions() const { return m_options; }
    void SetOptions(Options options);
    // How many lines of an info are shown while it isn't opened.
    int GetMaxPreviewLines() const { return m_maxPreviewLines; }
    void SetMaxPreviewLines(int lines);
    bool HasMaxPreviewLines() const { return m_maxPreviewLines != NoLimit; }
    // False removes the limit. True does nothing, because a limit is set with SetMaxPreviewLines.
    void SetHasMaxPreviewLines(bool hasLimit);

Q_SIGNALS:
    void OptionsChanged();
    void MaxPreviewLinesChanged();

private:
    static constexpr int NoLimit = 0x7fffffff;

    Options m_options = O_None;
    int m_maxPreviewLines = NoLimit;
};

Q_DECLARE_OPERATORS_FOR_FLAGS(CDayConfiguration::Options)

} // namespace Zadeve
