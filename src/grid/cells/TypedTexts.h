#pragma once

#include "base/time/COleDateTime.h"

#include <optional>

// Dates and colours in the forms that people type into a cell.

// What stands for a date without being one: "+2" and "-7" days from now, "W12" for a week of
// this year, and "15", "1503", "150324" or "15032024", perhaps with "12", "1230" or "123045"
// after a blank.
std::optional<COleDateTime> ParseShortDate(const QString& text, const QDateTime& now);
// Whether the text begins like "+2", and like "W12".
bool IsDayCountText(const QString& text);
bool IsWeekText(const QString& text);

// "#ff8000", "0x0080ff", "255 128 0", "100% 50% 0%", "ff8000", "f80", or "ab" for a grey; as
// 0x00BBGGRR. An empty text and black by numbers are no colour. Any other text answers false
// and leaves the colour as it is.
[[nodiscard]] bool ParseColourText(const QString& typed, quint32& colour);
