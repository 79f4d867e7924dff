#pragma once

#include "internet/response/EncodingRule.h"

// Turns the bytes of a reply into text, up to the first NUL.
namespace BodyText {

// The bytes are read as Windows-1252, unless isUtf8 is set and they aren't packed. On failure `text` stays as it was.
CHttpResult Decode(const QByteArray& body, EncodingRule::Unpacking unpacking, bool isUtf8, QString& text);

} // namespace BodyText
