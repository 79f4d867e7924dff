#pragma once

#include "store/rows/CLiteAccessor.h"

// The settings of one school database. A missing row leaves its field without a value. It is a plain value, so that one
// thread can read it and the GUI thread can apply it.
struct CPropertyRecord
{
    std::optional<int> schoolOptions;
    std::optional<int> schemaVersion;
    std::optional<int> style;
    // The intervals are in milliseconds. High applies during school hours, Low at other times.
    std::optional<int> downloadIntervalHigh;
    std::optional<int> downloadIntervalLow;
    std::optional<int> uploadIntervalHigh;
    std::optional<int> uploadIntervalLow;
    std::optional<double> scaleFactor;
    std::optional<int> calendarLocation;
};

// Reads and writes the Property table, which holds one value for each setting.
class CPropertyLite : public CLiteAccessor
{
public:
    // The ids of the rows.
    enum class Property {
        SchoolOptions = 0,
        SchemaVersion = -2,
        Style = -3,
        DownloadIntervalHigh = -4,
        DownloadIntervalLow = -5,
        UploadIntervalHigh = -6,
        UploadIntervalLow = -7,
        ScaleFactor = -8,
        CalendarLocation = -9
    };

    using CLiteAccessor::CLiteAccessor;

    // False when the table couldn't be read. An empty table is a success.
    [[nodiscard]] bool ReadProperties(CPropertyRecord& record);

    [[nodiscard]] bool WriteProperty(Property property, int value)
    {
        return WriteProperty(static_cast<int>(property), value);
    }
    [[nodiscard]] bool WriteProperty(Property property, double value)
    {
        return WriteProperty(static_cast<int>(property), value);
    }
    // These accept any id, because the web service may send unknown ones. An empty text is stored as NULL.
    [[nodiscard]] bool WriteProperty(int id, int value);
    [[nodiscard]] bool WriteProperty(int id, double value);
    [[nodiscard]] bool WriteProperty(int id, const QString& value);
    // Writes the fields that have a value, except the scale factor and the calendar location.
    [[nodiscard]] bool WriteProperties(const CPropertyRecord& record);
    [[nodiscard]] bool WriteSchemaVersion();
};
