#include "model/config/CDayConfiguration.h"

namespace Zadeve {

void CDayConfiguration::SetDefaults()
{
    SetOptions(O_None);
    SetMaxPreviewLines(NoLimit);
}

void CDayConfiguration::Serialize(CSafeStringBuilder& text) const
{
    text.AppendA("1;");
    text.AppendInt(m_options);
    text.AppendA(";");
    text.AppendInt(m_maxPreviewLines);
}

void CDayConfiguration::Deserialize(const QString& text)
{
    const QStringList fields = SplitFields(text, 1, 1);
    if (fields.isEmpty())
        return;
    SetOptions(Options(fields.value(1).toInt()));
    SetMaxPreviewLines(fields.size() > 2 ? fields.at(2).toInt() : NoLimit);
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
