#pragma once

#include "base/strings/QCString.h"

#include <QDateTime>

// Weekdays by number: 1 Sunday, 2 Monday, ... 7 Saturday.

// 0 Monday to 6 Sunday; 7 for any other number.
int WeekdayToIndex(int weekday);
// In the default locale; empty for any other number.
QCString GetShortDayName(int weekday);
QCString GetLongDayName(int weekday);

// A date on that weekday stays when allowed, else it moves a week. An invalid date stays.
void MoveToNextWeekday(QDateTime& date, int weekday, bool allowSame);
void MoveToPreviousWeekday(QDateTime& date, int weekday, bool allowSame);
