#pragma once

#include "internet/response/EncodingRule.h"

// Text of received bytes, up to the first NUL.
namespace BodyText {

// isUtf8 counts for bytes that aren't packed; others are Windows-1252. On failure text stays
// as it was.
CHttpResult Decode(const QByteArray& body, EncodingRule::Unpacking unpacking, bool isUtf8, QString& text);

} // namespace BodyText
