#pragma once

#include "base/strings/QCString.h"

#include <QDateTime>

// These functions number the weekdays from 1 for Sunday to 7 for Saturday.

// Returns 0 for Monday up to 6 for Sunday, and 7 for a number that is no weekday.
int WeekdayToIndex(int weekday);
// These return the name in the default locale, or an empty text for a number that is no weekday.
QCString GetShortDayName(int weekday);
QCString GetLongDayName(int weekday);

// A date that already falls on the weekday stays with allowSame, and moves a whole week without. An invalid date is
// left alone.
void MoveToNextWeekday(QDateTime& date, int weekday, bool allowSame);
void MoveToPreviousWeekday(QDateTime& date, int weekday, bool allowSame);
