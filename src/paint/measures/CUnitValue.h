#pragma once

#include <Qt>

class CMetricsContext;

// The unit of a stored length. The numbers are those of saved layouts and report definitions.
enum class MeasureUnit : int {
    NotGiven = -1,
    // An argument that leaves the choice to the print context; no length has this unit.
    OfContext = 0,
    Pixels = 1,
    TenthMillimetres = 2,
    HundredthMillimetres = 3,
    HundredthInches = 4,
    ThousandthInches = 5,
    Twips = 6,
    // Of the average character width, or of the line height.
    CharacterEighths = 9,
    Characters = 11,
    // Carried along; no conversion changes it.
    Percentage = 12,
};

// A length: a number in a unit.
struct CUnitValue
{
    int value = 0;
    MeasureUnit unit = MeasureUnit::Pixels;

    bool IsGiven() const { return unit != MeasureUnit::NotGiven; }
    // As ConvertUnitsF.
    double ConvertToDeviceDouble(const CMetricsContext* context, MeasureUnit to, Qt::Orientation direction) const;

    friend bool operator==(const CUnitValue& a, const CUnitValue& b) { return a.value == b.value && a.unit == b.unit; }
    friend bool operator!=(const CUnitValue& a, const CUnitValue& b) { return !(a == b); }
};
