#pragma once

#include "base/strings/QCString.h"

namespace ZnTextEncoding {

enum class TextCodec { None, Iso8859_1, Utf8, Utf16, Windows1252, Latin1, Ascii };

} // namespace ZnTextEncoding

// Returns the codec's name as documents show it; an empty text for None and unknown values.
QCString GetTextCodecName(ZnTextEncoding::TextCodec codec);
// The name that selects the codec in Qt. Empty where the system's default codec, or
// the byte order mark of the text, decides.
QCString GetTextCodecQtName(ZnTextEncoding::TextCodec codec);
// Looks up a name as documents or Qt write it, matching case. Returns None for an unknown name.
ZnTextEncoding::TextCodec GetTextCodecFromName(const QString& name);

// Base of the classes that read or write text in a selectable encoding.
class CTextEncodingFormat
{
public:
    using TextCodec = ZnTextEncoding::TextCodec;

    explicit CTextEncodingFormat(TextCodec codec = TextCodec::None) : m_codec(codec) {}

    TextCodec GetCodec() const { return m_codec; }
    void SetCodec(TextCodec codec) { m_codec = codec; }
    QCString GetTextCodecQtName() const { return ::GetTextCodecQtName(m_codec); }

    friend bool operator==(CTextEncodingFormat a, CTextEncodingFormat b) { return a.m_codec == b.m_codec; }
    friend bool operator!=(CTextEncodingFormat a, CTextEncodingFormat b) { return !(a == b); }

private:
    TextCodec m_codec;
};
