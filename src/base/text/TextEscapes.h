#pragma once

#include "base/strings/CSafeStringBuilder.h"
#include "base/strings/QCString.h"

// Escape forms of short texts. The XML files have their own reader and writer.

// "&amp;", "&lt;", "&gt;" and character numbers ("&#65;", "&#x41;"); anything else that
// begins with '&' stays as it is.
QCString DecodeEntities(const ZnChar* text);
void DecodeEntitiesAppend(const ZnChar* text, CSafeStringBuilder& out);

// Writes the three entities and drops control characters but TAB, CR and LF. Quotes stay.
QCString EscapeEntities(const ZnChar* text);
void EscapeXmlEntities(const ZnChar* text, CSafeStringBuilder& out);

// \x41, \101, \n and the other letters of C; before any other character the backslash
// is dropped. A NUL is never written.
QCString DecodeCEscapes(const ZnChar* text);

// The decoded text between double quotes, or the whole rest when it doesn't begin with
// one. next receives the position behind the closing quote, null when nothing is left.
QCString ParseCString(const ZnChar* text, const ZnChar** next);
