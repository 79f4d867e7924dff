#pragma once

#include "base/strings/QCString.h"

#include <functional>

// The text of a field, from 0. The override is null until the template has had one, and empty
// for the placeholders without one after that.
using CTemplateValue = std::function<QCString(int field, const ZnChar* formatOverride)>;

// The template, as CPrintTextObject describes it, with its placeholders filled. Those beyond
// the fields give nothing. A '<' that is never closed is text.
QCString FillTemplate(const QCString& text, int fieldCount, bool removesSpaceAfterNull, const CTemplateValue& valueOf);
