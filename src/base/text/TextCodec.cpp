#include "base/text/TextCodec.h"

#include <algorithm>
#include <iterator>

using ZnTextEncoding::TextCodec;

namespace {

struct CodecNames
{
    const char* shown;
    const char* qt;
};

// The table is indexed by TextCodec.
constexpr CodecNames codecNames[] = {
    {"", ""},
    {"ISO 8859-1", ""},
    {"UTF-8", "UTF-8"},
    {"UTF-16", ""},
    {"Windows-1252", ""},
    {"latin1", "ISO-8859-1"},
    {"Ascii", "US-ASCII"},
};

struct KnownName
{
    const char* name;
    TextCodec codec;
};

constexpr KnownName knownNames[] = {
    {"ISO 8859-1", TextCodec::Iso8859_1},
    {"UTF-8", TextCodec::Utf8},
    {"UTF-16", TextCodec::Utf16},
    {"Windows-1252", TextCodec::Windows1252},
    {"ISO-8859-1", TextCodec::Latin1},
    {"latin1", TextCodec::Latin1},
    {"ASCII", TextCodec::Ascii},
    {"US-ASCII", TextCodec::Ascii},
};

CodecNames NamesOf(TextCodec codec)
{
    const auto index = static_cast<std::size_t>(codec);
    return index < std::size(codecNames) ? codecNames[index] : codecNames[0];
}

} // namespace

QCString GetTextCodecName(TextCodec codec)
{
    return NamesOf(codec).shown;
}

QCString GetTextCodecQtName(TextCodec codec)
{
    return NamesOf(codec).qt;
}

TextCodec GetTextCodecFromName(const QString& name)
{
    const auto found = std::find_if(std::begin(knownNames), std::end(knownNames),
        [&](const KnownName& known) { return name == QLatin1String(known.name); });
    return found == std::end(knownNames) ? TextCodec::None : found->codec;
}
