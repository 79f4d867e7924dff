#pragma once

#include "base/strings/CGuid.h"
#include "base/strings/CSafeStringBuilder.h"
#include "base/text/TextCodec.h"
#include "base/time/CCurrency.h"
#include "base/time/COleDateTime.h"

#include <QByteArray>
#include <QString>

#include <cstdint>
#include <limits>
#include <string>

// Lets an element's name be given as any kind of text, and keeps it as Latin-1. A null text is an empty name.
class CXmlName
{
public:
    CXmlName(const char* name) : m_name(name) {}
    CXmlName(const ZnChar* name) : CXmlName(ToQString(name)) {}
    CXmlName(const QString& name) : m_name(name.toLatin1()) {}

    const char* GetText() const { return m_name.constData(); }

private:
    QByteArray m_name;
};

// Writes XML piece by piece to the Output function of a subclass. It neither builds nor checks a tree, so the caller
// must close the elements that it opens.
//
// The codec decides which characters become references: none with UTF-8, those beyond U+00FF with ISO 8859-1, and those
// beyond ASCII with any other. Narrow texts are Latin-1. With newLine, a line feed follows the piece.
class CXmlWriteBase : public CTextEncodingFormat
{
public:
    enum Option {
        // WriteText and WriteRaw write the letter P as a reference when it precedes an O or ends the text.
        ReferenceP = 1,
        // Control characters other than LF and CR become spaces.
        BlankControls = 2
    };

    static constexpr int NullInt = std::numeric_limits<int>::max();

    explicit CXmlWriteBase(TextCodec codec = TextCodec::Iso8859_1, int options = 0)
        : CTextEncodingFormat(codec), Options(options)
    {
    }
    virtual ~CXmlWriteBase() = default;
    Q_DISABLE_COPY_MOVE(CXmlWriteBase)

    // Receives each finished piece of XML, which may be empty.
    virtual void Output(const char* text) = 0;
    void Write(const char* text) { Output(text); }
    // Writes the text as Latin-1, with '?' for characters that Latin-1 lacks.
    void Write(const ZnChar* text) { Output(ToQString(text).toLatin1().constData()); }

    // Writes the XML declaration without a line feed. A null encodingName stands for the name of the codec.
    void WriteDeclaration(const ZnChar* encodingName = nullptr);
    void StartElement(const CXmlName& name, bool newLine);
    void EndElement(const CXmlName& name, bool newLine);
    void EmptyElement(const CXmlName& name, bool newLine);
    void WriteText(const char* text, bool newLine) { WriteText(ToZnChars(QString::fromLatin1(text)), newLine); }
    void WriteText(const ZnChar* text, bool newLine);
    // These don't escape markup. The option ReferenceP still applies.
    void WriteRaw(const char* text, bool newLine);
    void WriteRaw(const ZnChar* text, bool newLine);
    void WriteRaw(int value, bool newLine);
    // Writes exactly 18 decimals.
    void WriteRaw(double value, bool newLine);

    // These write a whole element with one value. Those marked with * write an empty element for a null value.
    void WriteElementText(const CXmlName& name, const char* text, bool newLine);
    void WriteElementText(const CXmlName& name, const std::string& text, bool newLine);
    void WriteElementText(const CXmlName& name, const ZnChar* text, bool newLine);
    void WriteElementQCString(const CXmlName& name, const QString& text, bool newLine);
    void WriteElementByte(const CXmlName& name, std::uint8_t value, bool newLine);
    void WriteElementWord(const CXmlName& name, std::uint16_t value, bool newLine);
    void WriteElementInt(const CXmlName& name, int value, bool newLine);
    void WriteElementUInt(const CXmlName& name, unsigned value, bool newLine);
    void WriteElementLong(const CXmlName& name, int value, bool newLine) { WriteElementInt(name, value, newLine); }
    void WriteElementULong(const CXmlName& name, unsigned value, bool newLine)
    {
        WriteElementUInt(name, value, newLine);
    }
    void WriteElementInt64(const CXmlName& name, std::int64_t value, bool newLine);
    void WriteElementUInt64(const CXmlName& name, std::uint64_t value, bool newLine);
    void WriteElementNullableInt(const CXmlName& name, int value, bool newLine); // * NullInt
    void WriteElementHex(const CXmlName& name, std::uint32_t value, bool newLine);
    // Writes at most 18 decimals, with "." as the decimal point.
    void WriteElementDouble(const CXmlName& name, double value, bool newLine);
    void WriteElementCurrency(const CXmlName& name, CCurrency value, bool newLine); // *
    // Writes the day number of COleDateTime::GetOleDate.
    void WriteElementOleDate(const CXmlName& name, const COleDateTime& value, bool newLine); // *
    // Writes the form 20190703.
    void WriteElementDate(const CXmlName& name, const QDate& value, bool newLine); // *
    // Writes the form 20190703090507.
    void WriteElementDateTime(const CXmlName& name, const QDateTime& value, bool newLine); // *
    // These write the forms 2019/7/3 and 2019/7/3 9:5:7. For a null value nothing stands between the tags.
    void WriteElementYmd(const CXmlName& name, const QDateTime& value, bool newLine);
    void WriteElementYmdHms(const CXmlName& name, const QDateTime& value, bool newLine);
    // Writes the two halves of the id as decimal numbers.
    void WriteElementGuid(const CXmlName& name, const CGuid& value, bool newLine);
    // These write two lower-case hexadecimal digits for each byte.
    void WriteElementBytes(const CXmlName& name, const void* bytes, int size, bool newLine);
    void WriteElementByteArray(const CXmlName& name, const QByteArray& bytes, bool newLine);

    // These append encoded text to a narrow or wide builder of the caller's; a wide builder receives UTF-8 as one byte
    // per character. With escape, "&", "<" and ">" become entities. A negative count means the whole text.
    template<class Line, class Char> void EscapeText(Line& line, const Char* text, int count, bool escape) const;
    template<class Line, class Char> void EscapeText(Line& line, const Char* text, bool escape) const
    {
        EscapeText(line, text, -1, escape);
    }
    template<class Line, class Char> void EscapeChar(Line& line, Char character, bool escape) const;
    template<class Line, class Char> void EscapeTextAscii(Line& line, const Char* text, int count, bool escape) const;
    template<class Line, class Char> void EscapeTextLatin1(Line& line, const Char* text, int count, bool escape) const;
    template<class Line, class Char> void EscapeTextUtf8(Line& line, const Char* text, int count, bool escape) const;

    int Options;

private:
    void Finish(const CSafeStringBuilderA& line, bool newLine);
    void WriteTag(const char* opening, const CXmlName& name, const char* closing, bool newLine);
    // Writes content as it is, so it must need no escaping.
    void WriteElement(const CXmlName& name, const QByteArray& content, bool newLine);
    template<class Char> void WriteEscapedElement(const CXmlName& name, const Char* text, bool newLine);
};
