#pragma once

#include <Qt>

class CMetricsContext;

// The unit of a length. Saved layouts and report definitions hold these numbers, so they must not change.
enum class MeasureUnit : int {
    NotGiven = -1,
    // As the target of a conversion, this lets the print context choose the unit. No length has it.
    OfContext = 0,
    Pixels = 1,
    TenthMillimetres = 2,
    HundredthMillimetres = 3,
    HundredthInches = 4,
    ThousandthInches = 5,
    Twips = 6,
    // A character is the font's average character width across, and its line height down.
    CharacterEighths = 9,
    Characters = 11,
    // A percentage passes through every conversion unchanged.
    Percentage = 12,
};

// A length: a number in a unit.
struct CUnitValue
{
    int value = 0;
    MeasureUnit unit = MeasureUnit::Pixels;

    bool IsGiven() const { return unit != MeasureUnit::NotGiven; }
    // Converts the length without rounding, by the rules of ConvertUnits.
    double ConvertToDeviceDouble(const CMetricsContext* context, MeasureUnit to, Qt::Orientation direction) const;

    friend bool operator==(const CUnitValue& a, const CUnitValue& b) { return a.value == b.value && a.unit == b.unit; }
    friend bool operator!=(const CUnitValue& a, const CUnitValue& b) { return !(a == b); }
};
