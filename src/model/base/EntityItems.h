#pragma once

#include "base/strings/CGuid.h"
#include "base/strings/QCString.h"

#include <QColor>

#include <cstdint>

// The parts that entities and table rows are put together from: plain values, without
// signals. An entity that the user can change keeps them private.
namespace Zadeve {

using CIDtp = int;

// The id of nothing, everywhere in memory; NULL in the database.
constexpr CIDtp NoID = 0x7fffffff;
// The ScheduleID of what belongs to no course.
constexpr std::int64_t NoScheduleID = -1;

template<class T> struct CCustomIDItem;

template<> struct CCustomIDItem<CIDtp>
{
    CIDtp id = NoID;
};

// Null until the entity is stored or made by the user.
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
    // 0 is Monday.
    int GetWeekday() const { return weekHour / 256; }
    int GetHour() const { return weekHour & 255; }

    int weekHour = None;
};

// How far a row of an uploaded table has come.
namespace ChangedMode {
// Changed here, waits for the next upload.
constexpr int Changed = 0;
// Taken into an upload that isn't confirmed.
constexpr int Uploading = 1;
// In step with the web service.
constexpr int Sent = 2;
} // namespace ChangedMode

// The mark of an object that the next save writes.
class CModifiedItem
{
public:
    bool IsModified() const { return m_modified; }
    void SetModified(bool modified) { m_modified = modified; }

private:
    bool m_modified = false;
};

} // namespace Zadeve
