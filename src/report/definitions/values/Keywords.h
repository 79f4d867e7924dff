#pragma once

#include "paint/painter/PenAndBrush.h"
#include "report/definitions/values/CKeywordTable.h"

// The fixed vocabularies of the definition language. Each is built on first use and never changes, so any thread may
// read it. Object kinds, further properties and join words belong to a document.
namespace Keywords {

using Numbers = CKeywordTable<int>;
using Bits = CKeywordTable<unsigned>;

// Further values in the table BorderSides; the four single sides are 0 to 3.
enum BorderSide { AllSides = 4, NoSides = 5 };
enum SpecialText { NoSpecialText = 0, DateTimeText = 1, SchoolNameText = 2 };
enum Answer { No = 0, Yes = 1, Both = 2, Neither = 3 };

const Numbers& Properties();
const Bits& AlignFlags();
const Bits& OutputOptions();
const Numbers& GraphTypes();
const Numbers& BorderSides();
const Bits& PenStyles();
const Numbers& SpecialTexts();
const Numbers& Answers();
const CKeywordTable<QRgb>& Colors();
const CKeywordTable<CLogBrush>& Brushes();
const Numbers& CharSets();
const Numbers& LinkToTypes();
const Bits& Statistics();
// Values of QPageSize::PageSizeId.
const Numbers& PaperSizes();
const Bits& Phases();
const Numbers& TextFormats();
const CKeywordTable<bool>& Booleans();
const Numbers& FractionFormats();
const Numbers& MailPrograms();
const Numbers& CurrencyOrders();

} // namespace Keywords
