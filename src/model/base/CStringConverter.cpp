#include "model/base/CStringConverter.h"

#include "base/text/HexText.h"
#include "base/time/DateText.h"
#include "model/base/EntityItems.h"

#include <cmath>
#include <cstdlib>

namespace Zadeve {

namespace {

QString Null()
{
    return QStringLiteral("NULL");
}

} // namespace

QString CStringConverter::IDToText(int id)
{
    return id == NoID ? Null() : QString::number(id);
}
QString CStringConverter::Int64IDToText(std::int64_t id)
{
    return id == NoScheduleID ? Null() : QString::number(id);
}
QString CStringConverter::OptionalIntToText(int value)
{
    return value == -1 ? Null() : QString::number(value);
}

QString CStringConverter::DoubleToText(double value)
{
    if (!std::isfinite(value))
        return Null();
    const QString text = QString::number(value, 'g', 17);
    return text.contains('.') || text.contains('e') ? text : text + '.';
}

QString CStringConverter::DateTimeToStamp(const COleDateTime& time)
{
    return FormatDateTimeCompact(time);
}

QString CStringConverter::ColorToText(const QColor& color)
{
    return color.isValid() ? color.name() : QString();
}

CGuid CStringConverter::HexTextToGuid(const QString& text)
{
    std::array<std::uint8_t, 16> bytes{};
    HexTextToBytes(bytes.data(), ToZnChars(text));
    CGuid guid;
    guid.SetBytes(bytes);
    return guid;
}

std::optional<std::uint64_t> CStringConverter::TextToOptionalUInt64(const QString& text)
{
    if (text.isEmpty())
        return {};
    return std::strtoull(text.toLatin1().constData(), nullptr, 10);
}

} // namespace Zadeve
