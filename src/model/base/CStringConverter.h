#pragma once

#include "base/strings/CGuid.h"
#include "base/time/COleDateTime.h"

#include <QColor>

#include <optional>
#include <string_view>

namespace Zadeve {

// Texts of values: for the local store's queries, for the exchange with the web service
// and for stored configurations. Any thread.
class CStringConverter
{
public:
    static QString IntToText(int value) { return QString::number(value); }
    // No id, no ScheduleID and -1 give "NULL".
    static QString IDToText(int id);
    static QString Int64IDToText(std::int64_t id);
    static QString OptionalIntToText(int value);
    // 17 significant digits; a whole number keeps its point.
    static QString DoubleToText(double value);

    // For the web service. Without a value these are empty.
    static QString DateTimeToStamp(const COleDateTime& time);
    static QString ColorToText(const QColor& color);
    static QString GuidToText(const CGuid& guid) { return guid.ToHexBytes(); }
    static CGuid HexTextToGuid(const QString& text);
    static std::optional<std::uint64_t> TextToOptionalUInt64(const QString& text);

    static QString Latin1ToText(std::string_view text) { return QString::fromLatin1(text.data(), int(text.size())); }
    // Up to the terminator; a null pointer gives a null text.
    static QString Latin1PtrToText(const char* text) { return QString::fromLatin1(text); }
    static QString WidePtrToText(const ZnChar* text) { return ToQString(text); }
    // The text's UTF-8 bytes as Latin-1 characters, and back.
    static QString Utf8AsLatin1(const QString& text) { return QString::fromLatin1(text.toUtf8()); }
    static QString Latin1BytesAsUtf8(const QString& text) { return QString::fromUtf8(text.toLatin1()); }
};

} // namespace Zadeve
