#include "model/config/CDayConfiguration.h"

namespace Zadeve {

void CDayConfiguration::SetDefaults()
{
    SetOptions(O_None);
    SetMaxPreviewLines(NoLimit);
}

void CDayConfiguration::Serialize(CSafeStringBuilder&) const
{
    // BODY
}

void CDayConfiguration::Deserialize(const QString&)
{
    // BODY
}

void CDayConfiguration::SetOptions(Options options)
{
    if (options == m_options)
        return;
    m_options = options;
    Q_EMIT OptionsChanged();
}

void CDayConfiguration::SetMaxPreviewLines(int lines)
{
    if (lines == m_maxPreviewLines)
        return;
    m_maxPreviewLines = lines;
    Q_EMIT MaxPreviewLinesChanged();
}

void CDayConfiguration::SetHasMaxPreviewLines(bool hasLimit)
{
    if (!hasLimit)
        SetMaxPreviewLines(NoLimit);
}

} // namespace Zadeve
