#pragma once

#include "base/strings/CGuid.h"
#include "base/strings/QCString.h"

#include <QColor>

#include <cstdint>

// The building blocks of entities and table rows: plain values without signals. An entity that the user can change
// keeps them private.
namespace Zadeve {

using CIDtp = int;

// The id that means none in memory. The database stores it as NULL.
constexpr CIDtp NoID = 0x7fffffff;
// The ScheduleID of what belongs to no course.
constexpr std::int64_t NoScheduleID = -1;

template<class T> struct CCustomIDItem;

template<> struct CCustomIDItem<CIDtp>
{
    CIDtp id = NoID;
};

// The global id is null until the entity is read from the database or created by the user.
template<> struct CCustomIDItem<CGuid>
{
    CGuid globalID;
};

using CGuidItem = CCustomIDItem<CGuid>;

struct CNameItem
{
    QCString name = QStringLiteral("");
};

struct CFirstNameItem
{
    QCString firstName = QStringLiteral("");
};

struct CAbbreviationItem
{
    QCString abbreviation;
};

struct CColorItem
{
    QColor color;
};

// A position in the school's week grid.
struct CWeekHourItem
{
    static constexpr int None = -1;

    static constexpr int Make(int weekday, int hour) { return weekday * 256 + hour; }
    // Weekday 0 is Monday.
    int GetWeekday() const { return weekHour / 256; }
    int GetHour() const { return weekHour & 255; }

    int weekHour = None;
};

// The upload state of a row, in tables whose changes are sent to the web service.
namespace ChangedMode {
// The row was changed locally and waits for the next upload.
constexpr int Changed = 0;
// The row is part of an upload that the web service hasn't confirmed.
constexpr int Uploading = 1;
// The web service has this version of the row.
constexpr int Sent = 2;
} // namespace ChangedMode

// Marks an object that has changes for the next save to write.
class CModifiedItem
{
public:
    bool IsModified() const { return m_modified; }
    void SetModified(bool modified) { m_modified = modified; }

private:
    bool m_modified = false;
};

} // namespace Zadeve
