#include "store/rows/CStringConverter.h"

namespace Zadeve {

QString CStringConverter::IDToText(int)
{
    // BODY
    return {};
}

QString CStringConverter::Int64IDToText(std::int64_t)
{
    // BODY
    return {};
}

QString CStringConverter::OptionalIntToText(int)
{
    // BODY
    return {};
}

QString CStringConverter::DoubleToText(double)
{
    // BODY
    return {};
}

QString CStringConverter::DateTimeToStamp(const COleDateTime&)
{
    // BODY
    return {};
}

QString CStringConverter::ColorToText(const QColor&)
{
    // BODY
    return {};
}

CGuid CStringConverter::HexTextToGuid(const QString&)
{
    // BODY
    return {};
}

std::optional<std::uint64_t> CStringConverter::TextToOptionalUInt64(const QString&)
{
    // BODY
    return {};
}

} // namespace Zadeve
