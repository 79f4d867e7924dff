#pragma once

#include <QDateTime>

// School years are named by the calendar year they begin in and run from 1 September
// to 31 August. Points in time that are sent are texts of 14 digits, which sort as the
// times do.
namespace SchoolCalendar {

int YearOf(const QDate& day);
QDate FirstDay(int year);
QDate LastDay(int year);

// The Monday of the week in which the year begins: week 0 of the fortnightly rhythm.
QDate FirstMonday(int year);

QString Stamp(const QDate& day, int secondOfDay = 0);
QString Stamp(const QDateTime& time);
QString EndOfDay(const QDate& day);

} // namespace SchoolCalendar
