#pragma once

#include "base/strings/QCString.h"

#include <functional>

// Returns the text of a field, counted from 0. A placeholder without a format override passes null, or an empty text
// once an earlier placeholder of the template has had an override.
using CTemplateValue = std::function<QCString(int field, const ZnChar* formatOverride)>;

// Returns the template (see CPrintTextObject) with its placeholders filled. A placeholder without a field gives
// nothing, and a '<' that is never closed is ordinary text.
QCString FillTemplate(const QCString& text, int fieldCount, bool removesSpaceAfterNull, const CTemplateValue& valueOf);
