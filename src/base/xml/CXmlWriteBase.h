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

// The name of an element, as Latin-1. A null text is an empty name.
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

// Writes XML piece by piece, in the order of the calls, into what a derived class puts
// behind Output. It keeps no tree and checks none: the caller opens and closes elements.
//
// The codec chooses how characters are written: UTF-8 as such; with ISO 8859-1 what lies
// beyond U+00FF becomes a reference; with any other what lies beyond ASCII does. Narrow
// texts are Latin-1. Where newLine is true a line feed follows the piece.
class CXmlWriteBase : public CTextEncodingFormat
{
public:
    enum Option {
        // Texts keep no P before an O or at the end: a reference stands for it.
        ReferenceP = 1,
        // Control characters but LF and CR become spaces.
        BlankControls = 2
    };

    static constexpr int NullInt = std::numeric_limits<int>::max();

    explicit CXmlWriteBase(TextCodec codec = TextCodec::Iso8859_1, int options = 0)
        : CTextEncodingFormat(codec), Options(options) {}
    virtual ~CXmlWriteBase() = default;
    Q_DISABLE_COPY_MOVE(CXmlWriteBase)

    // Takes one finished piece, which may be empty.
    virtual void Output(const char* text) = 0;
    void Write(const char* text) { Output(text); }
    // As Latin-1, with '?' for what that lacks.
    void Write(const ZnChar* text) { Output(ToQString(text).toLatin1().constData()); }

    // Names the codec when encodingName is null. No line feed follows.
    void WriteDeclaration(const ZnChar* encodingName = nullptr);
    void StartElement(const CXmlName& name, bool newLine);
    void EndElement(const CXmlName& name, bool newLine);
    void EmptyElement(const CXmlName& name, bool newLine);
    void WriteText(const char* text, bool newLine) { WriteText(ToZnChars(QString::fromLatin1(text)), newLine); }
    void WriteText(const ZnChar* text, bool newLine);
    // Not escaped, but for ReferenceP.
    void WriteRaw(const char* text, bool newLine);
    void WriteRaw(const ZnChar* text, bool newLine);
    void WriteRaw(int value, bool newLine);
    // With 18 decimals.
    void WriteRaw(double value, bool newLine);

    // Whole elements with one value. Those marked * are empty elements for a null value.
    void WriteElementText(const CXmlName& name, const char* text, bool newLine);
    void WriteElementText(const CXmlName& name, const std::string& text, bool newLine);
    void WriteElementText(const CXmlName& name, const ZnChar* text, bool newLine);
    void WriteElementQCString(const CXmlName& name, const QString& text, bool newLine);
    void WriteElementByte(const CXmlName& name, std::uint8_t value, bool newLine);
    void WriteElementWord(const CXmlName& name, std::uint16_t value, bool newLine);
    void WriteElementInt(const CXmlName& name, int value, bool newLine);
    void WriteElementUInt(const CXmlName& name, unsigned value, bool newLine);
    void WriteElementLong(const CXmlName& name, int value, bool newLine) { WriteElementInt(name, value, newLine); }
    void WriteElementULong(const CXmlName& name, unsigned value, bool newLine) { WriteElementUInt(name, value, newLine); }
    void WriteElementInt64(const CXmlName& name, std::int64_t value, bool newLine);
    void WriteElementUInt64(const CXmlName& name, std::uint64_t value, bool newLine);
    void WriteElementNullableInt(const CXmlName& name, int value, bool newLine); // * NullInt
    void WriteElementHex(const CXmlName& name, std::uint32_t value, bool newLine);
    // At most 18 decimals, with ".".
    void WriteElementDouble(const CXmlName& name, double value, bool newLine);
    void WriteElementCurrency(const CXmlName& name, CCurrency value, bool newLine); // *
    // The day number.
    void WriteElementOleDate(const CXmlName& name, const COleDateTime& value, bool newLine); // *
    // 20190703
    void WriteElementDate(const CXmlName& name, const QDate& value, bool newLine); // *
    // 20190703090507
    void WriteElementDateTime(const CXmlName& name, const QDateTime& value, bool newLine); // *
    // 2019/7/3 and 2019/7/3 9:5:7; nothing between the tags for null.
    void WriteElementYmd(const CXmlName& name, const QDateTime& value, bool newLine);
    void WriteElementYmdHms(const CXmlName& name, const QDateTime& value, bool newLine);
    // The halves as decimal numbers.
    void WriteElementGuid(const CXmlName& name, const CGuid& value, bool newLine);
    // Two lower-case digits a byte.
    void WriteElementBytes(const CXmlName& name, const void* bytes, int size, bool newLine);
    void WriteElementByteArray(const CXmlName& name, const QByteArray& bytes, bool newLine);

    // Into a line of the caller's, narrow or wide; a wide line gets UTF-8 one byte to a
    // character. escape turns "&", "<" and ">" into references. A negative count means
    // the whole text.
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
    // For a content that needs no escaping.
    void WriteElement(const CXmlName& name, const QByteArray& content, bool newLine);
    template<class Char> void WriteEscapedElement(const CXmlName& name, const Char* text, bool newLine);
};
