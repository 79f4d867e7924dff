#pragma once

#include "model/base/CValidItemDate.h"

#include <cstdint>
#include <optional>

namespace Zadeve {

// The calendar year in which the date's school year starts: on the Monday of the week
// that contains 31 August. -1 for a null date.
int SchoolYearOfDate(const QDate& date);

// True when the date's week is one of those in the week pattern of a course. No pattern means every week. Asks the
// current store for the school's week cycle.
bool IsWeekSelected(const std::optional<std::uint64_t>& weeks, const COleDateTime& date);

// 0 for Monday up to 6 for Sunday; 6 without a date.
int WeekdayIndex(const COleDateTime& date);

} // namespace Zadeve
