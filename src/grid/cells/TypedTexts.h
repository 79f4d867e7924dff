#pragma once

#include "base/time/COleDateTime.h"

#include <optional>

// These functions read dates and colours in the short forms that people type into a cell.

// Reads "+2" and "-7" as days from now, "W12" as a week of this year, and "15", "1503", "150324" or "15032024" as a
// date, which a blank and a time like "12", "1230" or "123045" may follow.
std::optional<COleDateTime> ParseShortDate(const QString& text, const QDateTime& now);
// The first is true when the text begins like "+2", the second when it begins like "W12".
bool IsDayCountText(const QString& text);
bool IsWeekText(const QString& text);

// Reads "#ff8000", "0x0080ff", "255 128 0", "100% 50% 0%", "ff8000", "f80", or "ab" for a grey, and gives the colour as
// 0x00BBGGRR. An empty text gives NoColor. For any other text it returns false and leaves the colour as it is.
[[nodiscard]] bool ParseColourText(const QString& typed, quint32& colour);
