#pragma once

#include "base/strings/CSafeStringBuilder.h"
#include "base/strings/QCString.h"

// Encodes and decodes entities and C escapes in short texts. XML files have their own reader and writer in base/xml.

// These decode "&amp;", "&lt;", "&gt;" and character references ("&#65;", "&#x41;"). Anything else that begins with '&'
// stays as it is.
QCString DecodeEntities(const ZnChar* text);
void DecodeEntitiesAppend(const ZnChar* text, CSafeStringBuilder& out);

// These escape '&', '<' and '>' but not quotes, and drop control characters other than TAB, CR and LF.
QCString EscapeEntities(const ZnChar* text);
void EscapeXmlEntities(const ZnChar* text, CSafeStringBuilder& out);

// Decodes \x41, \101, \n and the other escapes of C. Before any other character the backslash is dropped. An escaped
// NUL gives nothing.
QCString DecodeCEscapes(const ZnChar* text);

// Decodes the text between double quotes, or all of the text when it doesn't begin with a quote. next receives the
// position behind the closing quote, or null when there is no such quote.
QCString ParseCString(const ZnChar* text, const ZnChar** next);
