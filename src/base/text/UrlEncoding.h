#pragma once

#include "base/strings/CSafeStringBuilder.h"
#include "base/strings/QCString.h"

// Percent-encoding of form values as the web service expects it: one escape with two
// lower-case digits for each character, from its low 8 bits. All texts end at their
// first NUL.
namespace ZnTextEncoding {

// Copies letters, digits and "-_.~"; everything else is escaped.
QCString UrlEncodeText(const ZnChar* text, int count);
QCString UrlEncode(const QString& text);
QCString UrlEncode(const ZnChar* text);
void UrlEncodeAppend(const ZnChar* text, CSafeStringBuilder& out);

// Escapes only '%', '&' and '='.
void EscapeQueryDelimiters(const ZnChar* text, CSafeStringBuilder& out);

// "+" is a space; an escape is one character of U+0000 to U+00FF; a broken escape stays
// as it is; "%00" writes nothing.
QCString UrlDecodeText(const ZnChar* text, int length);
QCString UrlDecodeQCString(const QString& text);
QCString UrlDecodeWide(const ZnChar* text);
void UrlDecode(const ZnChar* text, CSafeStringBuilder& out);
// Decodes one character and moves the cursor past it, or past its escape.
ZnChar UrlDecodeChar(const ZnChar** cursor);

} // namespace ZnTextEncoding
