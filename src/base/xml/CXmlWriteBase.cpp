#include "base/xml/CXmlWriteBase.h"

#include "base/strings/SafeString.h"
#include "base/text/CXmlEscaper.h"
#include "base/text/NumberText.h"
#include "base/text/Utf8.h"
#include "base/text/XmlEntities.h"
#include "base/time/DateText.h"

#include <QLocale>

namespace {

template<class Char> const Char* EndOf(const Char* text, int count)
{
    return text + (count < 0 ? TextLength(text) : BoundedTextLength(text, count));
}

// Leaves the cursor on the last unit that was written.
template<class Line> void AppendUtf8(Line& line, const ZnChar*& cursor)
{
    ZnTextEncoding::AppendUtf8Char(&cursor, line);
}

template<class Line> void AppendUtf8(Line& line, const char*& cursor)
{
    ZnTextEncoding::AppendLatin1CharAsUtf8(cursor, line);
}

// The value's own toString takes the digits of the desktop's language.
QString TimeText(const QDateTime& value, const char* format)
{
    return QLocale::c().toString(value, QString::fromLatin1(format));
}

QByteArray DoubleText(double value, int flags)
{
    CNumberFormat format;
    format.decimals = 18;
    format.flags = flags | CNumberFormat::FromNowhere;
    format.groupSeparator.clear();
    format.decimalPoint.clear();
    return FormatDoubleSpec(value, format).toLatin1();
}

} // namespace

template<class Line, class Char> void CXmlWriteBase::EscapeChar(Line& line, Char character, bool escape) const
{
    const ZnChar wide = ToZnChar(character);
    if (const XmlEntity* const entity = escape ? FindXmlEntity(wide, XmlEntity::Markup) : nullptr)
        line.AppendA(entity->text.data());
    else if (escape && wide && wide < ' ' && wide != '\n' && wide != '\r' && (Options & BlankControls))
        line.AppendChar(' ');
    else if constexpr (std::is_same_v<Line, CSafeStringBuilderA>)
        line.AppendWideChar(wide);
    else
        line.AppendChar(wide);
}

template<class Line, class Char>
void CXmlWriteBase::EscapeTextAscii(Line& line, const Char* text, int count, bool escape) const
{
    for (const Char* const end = EndOf(text, count); text != end; ++text) {
        if (ToZnChar(*text) >= 0x80)
            AppendXmlReference(ToZnChar(*text), 10, line);
        else
            EscapeChar(line, *text, escape);
    }
}

template<class Line, class Char>
void CXmlWriteBase::EscapeTextLatin1(Line& line, const Char* text, int count, bool escape) const
{
    for (const Char* const end = EndOf(text, count); text != end; ++text) {
        const ZnChar character = ToZnChar(*text);
        if (character < ' ') {
            if (!IsXmlControl(character))
                line.AppendChar(static_cast<char>(character));
        } else if (character <= 0xFF) {
            EscapeChar(line, *text, escape);
        } else if (character < 0xFFFE) {
            AppendXmlReference(character, 10, line);
        }
    }
}

template<class Line, class Char>
void CXmlWriteBase::EscapeTextUtf8(Line& line, const Char* text, int count, bool escape) const
{
    for (const Char* const end = EndOf(text, count); text < end; ++text) {
        if (ToZnChar(*text) >= 0x80)
            AppendUtf8(line, text);
        else
            EscapeChar(line, *text, escape);
    }
}

template<class Line, class Char>
void CXmlWriteBase::EscapeText(Line& line, const Char* text, int count, bool escape) const
{
    switch (GetCodec()) {
    case TextCodec::Iso8859_1: return EscapeTextLatin1(line, text, count, escape);
    case TextCodec::Utf8: return EscapeTextUtf8(line, text, count, escape);
    default: return EscapeTextAscii(line, text, count, escape);
    }
}

#define ZN_INSTANTIATE(Line, Char)                                                                                     \
    template void CXmlWriteBase::EscapeChar(Line&, Char, bool) const;                                                  \
    template void CXmlWriteBase::EscapeText(Line&, const Char*, int, bool) const;                                      \
    template void CXmlWriteBase::EscapeTextAscii(Line&, const Char*, int, bool) const;                                 \
    template void CXmlWriteBase::EscapeTextLatin1(Line&, const Char*, int, bool) const;                                \
    template void CXmlWriteBase::EscapeTextUtf8(Line&, const Char*, int, bool) const;
ZN_INSTANTIATE(CSafeStringBuilderA, char)
ZN_INSTANTIATE(CSafeStringBuilderA, ZnChar)
ZN_INSTANTIATE(CSafeStringBuilder, ZnChar)
#undef ZN_INSTANTIATE

void CXmlWriteBase::Finish(const CSafeStringBuilderA& line, bool newLine)
{
    Output(line.GetText());
    if (newLine)
        Output("\n");
}

void CXmlWriteBase::WriteDeclaration(const ZnChar* encodingName)
{
    // GetTextCodecName gives "ISO 8859-1" with a space, which other XML readers don't recognise.
    const QCString codecName =
        GetCodec() == TextCodec::Iso8859_1 ? QCString("ISO-8859-1") : GetTextCodecName(GetCodec());
    CSafeStringBuilderA line;
    line.Append("<?xml version=\"1.0\" encoding=\"");
    line.AppendWide(encodingName ? encodingName : codecName.GetWideBuffer(),
        encodingName ? TextLength(encodingName) : codecName.size());
    line.Append("\" ?>");
    Finish(line, false);
}

void CXmlWriteBase::WriteTag(const char* opening, const CXmlName& name, const char* closing, bool newLine)
{
    CSafeStringBuilderA line;
    line.Append(opening);
    line.Append(name.GetText());
    line.Append(closing);
    Finish(line, newLine);
}

void CXmlWriteBase::StartElement(const CXmlName& name, bool newLine)
{
    WriteTag("<", name, ">", newLine);
}

void CXmlWriteBase::EndElement(const CXmlName& name, bool newLine)
{
    WriteTag("</", name, ">", newLine);
}

void CXmlWriteBase::EmptyElement(const CXmlName& name, bool newLine)
{
    WriteTag("<", name, " />", newLine);
}

void CXmlWriteBase::WriteText(const ZnChar* text, bool newLine)
{
    CSafeStringBuilderA line;
    if (!(Options & ReferenceP)) {
        EscapeText(line, text, true);
        return Finish(line, newLine);
    }
    // The references go in unescaped, between the escaped runs.
    while (text && *text) {
        const ZnChar* end = text;
        while (*end && !IsXmlControl(*end) && !IsXmlTextP(end))
            ++end;
        EscapeText(line, text, static_cast<int>(end - text), true);
        if (*end && !IsXmlControl(*end))
            AppendXmlReference(*end, 16, line);
        text = *end ? end + 1 : end;
    }
    Finish(line, newLine);
}

void CXmlWriteBase::WriteRaw(const char* text, bool newLine)
{
    if (Options & ReferenceP)
        return WriteRaw(ToZnChars(QString::fromLatin1(text)), newLine);
    CSafeStringBuilderA line;
    line.Append(text);
    Finish(line, newLine);
}

void CXmlWriteBase::WriteRaw(const ZnChar* text, bool newLine)
{
    const QCString written = EscapeXmlText(text, Options & ReferenceP ? XmlTextP : 0);
    CSafeStringBuilderA line;
    line.AppendWide(written.GetWideBuffer(), written.size());
    Finish(line, newLine);
}

void CXmlWriteBase::WriteRaw(int value, bool newLine)
{
    CSafeStringBuilderA line;
    line.AppendInt(value);
    Finish(line, newLine);
}

void CXmlWriteBase::WriteRaw(double value, bool newLine)
{
    CSafeStringBuilderA line;
    line.Append(DoubleText(value, 0).constData());
    Finish(line, newLine);
}

void CXmlWriteBase::WriteElement(const CXmlName& name, const QByteArray& content, bool newLine)
{
    CSafeStringBuilderA line;
    line.AppendChar('<');
    line.Append(name.GetText());
    line.AppendChar('>');
    line.Append(content.constData(), content.size());
    line.Append("</");
    line.Append(name.GetText());
    line.AppendChar('>');
    Finish(line, newLine);
}

template<class Char> void CXmlWriteBase::WriteEscapedElement(const CXmlName& name, const Char* text, bool newLine)
{
    CSafeStringBuilderA content;
    EscapeText(content, text, true);
    WriteElement(name, QByteArray::fromRawData(content.GetText(), content.GetLength()), newLine);
}

void CXmlWriteBase::WriteElementText(const CXmlName& name, const char* text, bool newLine)
{
    WriteEscapedElement(name, text, newLine);
}

void CXmlWriteBase::WriteElementText(const CXmlName& name, const std::string& text, bool newLine)
{
    WriteEscapedElement(name, text.c_str(), newLine);
}

void CXmlWriteBase::WriteElementText(const CXmlName& name, const ZnChar* text, bool newLine)
{
    WriteEscapedElement(name, text, newLine);
}

void CXmlWriteBase::WriteElementQCString(const CXmlName& name, const QString& text, bool newLine)
{
    WriteEscapedElement(name, ToZnChars(text), newLine);
}

void CXmlWriteBase::WriteElementByte(const CXmlName& name, std::uint8_t value, bool newLine)
{
    WriteElementUInt(name, value, newLine);
}

void CXmlWriteBase::WriteElementWord(const CXmlName& name, std::uint16_t value, bool newLine)
{
    WriteElementUInt(name, value, newLine);
}

void CXmlWriteBase::WriteElementInt(const CXmlName& name, int value, bool newLine)
{
    WriteElement(name, QByteArray::number(value), newLine);
}

void CXmlWriteBase::WriteElementUInt(const CXmlName& name, unsigned value, bool newLine)
{
    WriteElement(name, QByteArray::number(value), newLine);
}

void CXmlWriteBase::WriteElementInt64(const CXmlName& name, std::int64_t value, bool newLine)
{
    WriteElement(name, QByteArray::number(qlonglong(value)), newLine);
}

void CXmlWriteBase::WriteElementUInt64(const CXmlName& name, std::uint64_t value, bool newLine)
{
    WriteElement(name, QByteArray::number(qulonglong(value)), newLine);
}

void CXmlWriteBase::WriteElementNullableInt(const CXmlName& name, int value, bool newLine)
{
    if (value == NullInt)
        EmptyElement(name, newLine);
    else
        WriteElementInt(name, value, newLine);
}

void CXmlWriteBase::WriteElementHex(const CXmlName& name, std::uint32_t value, bool newLine)
{
    WriteElement(name, QByteArray::number(value, 16), newLine);
}

void CXmlWriteBase::WriteElementDouble(const CXmlName& name, double value, bool newLine)
{
    WriteElement(name, DoubleText(value, CNumberFormat::TrimZeros), newLine);
}

void CXmlWriteBase::WriteElementCurrency(const CXmlName& name, CCurrency value, bool newLine)
{
    if (value.IsNull())
        EmptyElement(name, newLine);
    else
        WriteElementDouble(name, value.ToDouble(), newLine);
}

void CXmlWriteBase::WriteElementOleDate(const CXmlName& name, const COleDateTime& value, bool newLine)
{
    if (value.IsNull())
        EmptyElement(name, newLine);
    else
        WriteElementDouble(name, value.GetOleDate(), newLine);
}

void CXmlWriteBase::WriteElementDate(const CXmlName& name, const QDate& value, bool newLine)
{
    if (value.isNull())
        EmptyElement(name, newLine);
    else
        WriteElementQCString(name, FormatDateCompact(value), newLine);
}

void CXmlWriteBase::WriteElementDateTime(const CXmlName& name, const QDateTime& value, bool newLine)
{
    if (value.isNull())
        EmptyElement(name, newLine);
    else
        WriteElementQCString(name, TimeText(value, "yyyyMMddhhmmss"), newLine);
}

void CXmlWriteBase::WriteElementYmd(const CXmlName& name, const QDateTime& value, bool newLine)
{
    WriteElementQCString(name, TimeText(value, "yyyy/M/d"), newLine);
}

void CXmlWriteBase::WriteElementYmdHms(const CXmlName& name, const QDateTime& value, bool newLine)
{
    WriteElementQCString(name, TimeText(value, "yyyy/M/d h:m:s"), newLine);
}

void CXmlWriteBase::WriteElementGuid(const CXmlName& name, const CGuid& value, bool newLine)
{
    WriteElementQCString(name, value.ToDecimalString(CGuid::Plain), newLine);
}

void CXmlWriteBase::WriteElementBytes(const CXmlName& name, const void* bytes, int size, bool newLine)
{
    WriteElementByteArray(name, QByteArray::fromRawData(static_cast<const char*>(bytes), size), newLine);
}

void CXmlWriteBase::WriteElementByteArray(const CXmlName& name, const QByteArray& bytes, bool newLine)
{
    WriteElement(name, bytes.toHex(), newLine);
}
