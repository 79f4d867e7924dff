#pragma once

#include "store/rows/CLiteAccessor.h"

// The settings of one school database. A row that is missing leaves its field without a
// value: the program then keeps what it has. Plain, so that any thread can read it and
// the GUI thread take it over.
struct CPropertyRecord
{
    std::optional<int> schoolOptions;
    std::optional<int> schemaVersion;
    std::optional<int> style;
    // Milliseconds, in school hours and at other times.
    std::optional<int> downloadIntervalHigh;
    std::optional<int> downloadIntervalLow;
    std::optional<int> uploadIntervalHigh;
    std::optional<int> uploadIntervalLow;
    std::optional<double> scaleFactor;
    std::optional<int> calendarLocation;
};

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

    // False when the rows couldn't be read: that isn't the same as none.
    [[nodiscard]] bool ReadProperties(CPropertyRecord& record);

    [[nodiscard]] bool WriteProperty(Property property, int value) { return WriteProperty(static_cast<int>(property), value); }
    [[nodiscard]] bool WriteProperty(Property property, double value) { return WriteProperty(static_cast<int>(property), value); }
    // Any id that the web service sends. An empty text is NULL.
    [[nodiscard]] bool WriteProperty(int id, int value);
    [[nodiscard]] bool WriteProperty(int id, double value);
    [[nodiscard]] bool WriteProperty(int id, const QString& value);
    // All that have a value, but for scale factor and calendar location.
    [[nodiscard]] bool WriteProperties(const CPropertyRecord& record);
    [[nodiscard]] bool WriteSchemaVersion();
};
