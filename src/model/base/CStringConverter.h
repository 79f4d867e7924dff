#pragma once

#include "base/strings/CGuid.h"
#include "base/time/COleDateTime.h"

#include <QColor>

#include <optional>
#include <string_view>

namespace Zadeve {

// Converts values to and from text: for the local store's queries, for the exchange with the web service and for stored
// configurations. May be used on any thread.
class CStringConverter
{
public:
    static QString IntToText(int value) { return QString::number(value); }
    // These give "NULL" for NoID, NoScheduleID and -1 respectively.
    static QString IDToText(int id);
    static QString Int64IDToText(std::int64_t id);
    static QString OptionalIntToText(int value);
    // Writes up to 17 significant digits. A whole number keeps its point, so that SQL reads it as a real.
    static QString DoubleToText(double value);

    // These are the web service's formats. An invalid time or colour gives an empty text.
    static QString DateTimeToStamp(const COleDateTime& time);
    static QString ColorToText(const QColor& color);
    static QString GuidToText(const CGuid& guid) { return guid.ToHexBytes(); }
    static CGuid HexTextToGuid(const QString& text);
    static std::optional<std::uint64_t> TextToOptionalUInt64(const QString& text);

    static QString Latin1ToText(std::string_view text) { return QString::fromLatin1(text.data(), int(text.size())); }
    // These read up to the terminator. A null pointer gives a null text.
    static QString Latin1PtrToText(const char* text) { return QString::fromLatin1(text); }
    static QString WidePtrToText(const ZnChar* text) { return ToQString(text); }
    // Utf8AsLatin1 makes a character of each UTF-8 byte of the text; Latin1BytesAsUtf8 reverses that.
    static QString Utf8AsLatin1(const QString& text) { return QString::fromLatin1(text.toUtf8()); }
    static QString Latin1BytesAsUtf8(const QString& text) { return QString::fromUtf8(text.toLatin1()); }
};

} // namespace Zadeve
