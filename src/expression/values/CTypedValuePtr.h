#pragma once

#include "expression/values/ValueStorage.h"

#include <type_traits>

class CSafeStringBuilder;

// A pointer to a variable together with the variable's type. Evaluations write their result through it, and hosts bind
// their own variables with it. It owns nothing, so the variable must outlive it.
//
// The setters convert to the variable's type. They answer false, and change nothing, when
// there is no such conversion. A value that doesn't fit is no failure: whole numbers keep
// their low bits, real numbers stop at the bounds, and texts without a number give 0.
//   - Fractions of a unit go toward zero, but money rounds to four decimals, half away
//     from zero. Dates are numbers of days.
//   - Whole numbers of 64 bits become money unscaled, as ten-thousandths.
//   - Numbers and texts never become an address; only 0 does, as no object.
class CTypedValuePtr
{
public:
    ExpressionType type = ExpressionType::None;
    void* address = nullptr;

    CTypedValuePtr() = default;
    CTypedValuePtr(ExpressionType type, void* address) : type(type), address(address) {}
    CTypedValuePtr(std::uint8_t* variable) : CTypedValuePtr(ExpressionType::Byte, variable) {}
    CTypedValuePtr(std::int16_t* variable) : CTypedValuePtr(ExpressionType::Short, variable) {}
    CTypedValuePtr(std::uint16_t* variable) : CTypedValuePtr(ExpressionType::UShort, variable) {}
    CTypedValuePtr(int* variable) : CTypedValuePtr(ExpressionType::Long, variable) {}
    CTypedValuePtr(unsigned* variable) : CTypedValuePtr(ExpressionType::ULong, variable) {}
    CTypedValuePtr(std::int64_t* variable) : CTypedValuePtr(ExpressionType::Int64, variable) {}
    CTypedValuePtr(std::uint64_t* variable) : CTypedValuePtr(ExpressionType::UInt64, variable) {}
    CTypedValuePtr(float* variable) : CTypedValuePtr(ExpressionType::Float, variable) {}
    CTypedValuePtr(double* variable) : CTypedValuePtr(ExpressionType::Double, variable) {}
    CTypedValuePtr(CFraction* variable) : CTypedValuePtr(ExpressionType::Fraction, variable) {}
    CTypedValuePtr(CCurrency* variable) : CTypedValuePtr(ExpressionType::Currency, variable) {}
    CTypedValuePtr(QCString* variable) : CTypedValuePtr(ExpressionType::String, variable) {}
    CTypedValuePtr(COleDateTime* variable) : CTypedValuePtr(ExpressionType::Date, variable) {}
    CTypedValuePtr(CByteBlock* variable) : CTypedValuePtr(ExpressionType::Bytes, variable) {}
    CTypedValuePtr(CExpressionTypedRoot** variable) : CTypedValuePtr(ExpressionType::Object, variable) {}

    // Returns the variable itself. T must be the C++ type that ValueStorage.h gives for the type member.
    template<class T> T& As() const
    {
        Q_ASSERT((type == ExpressionType::Bytes ? std::is_same_v<T, CByteBlock> : IsStoredAs<T>(type)));
        return *static_cast<T*>(address);
    }

    // Stores the value of the variable that source points to. A byte block can only be stored in another byte block.
    bool SetFromValue(const CTypedValuePtr& source) const;

    bool SetFromByte(std::uint8_t value) const;
    bool SetFromShort(std::int16_t value) const;
    bool SetFromUShort(std::uint16_t value) const;
    bool SetFromInt(int value) const;
    bool SetFromUInt(unsigned value) const;
    bool SetFromInt64(std::int64_t value) const;
    bool SetFromUInt64(std::uint64_t value) const;
    bool SetFromFloat(float value) const;
    bool SetFromDouble(double value) const;
    bool SetFromFraction(CFraction value) const;
    bool SetFromCurrency(CCurrency value) const;
    bool SetFromString(const QCString& value) const;
    bool SetFromDate(const COleDateTime& value) const;
    bool SetFromPointer(CObjectReference value) const;
    // Like SetFromPointer, but fails when the variable has the type OtherObject.
    bool SetFromObjectPointer(CObjectReference value) const;

    // Stores the value in a double, a float or a date (as its day number). Variables of other types stay unchanged.
    void SetFromDoubleOrDate(double value) const;

    // Returns the value as a double, reading unsigned numbers of 32 and 64 bits as signed ones. Types without a numeric
    // value give the largest double.
    double GetAsDouble() const;

    // True without a variable, and when the variable holds its type's mark for null: the largest
    // whole number, an empty text, a null fraction, amount or date. Other types have no such mark.
    bool IsNull() const;

    // Appends a readable form of the value, for diagnostics.
    void FormatDebugText(CSafeStringBuilder& out) const;
};

// Converts source into target by the rules of CTypedValuePtr.
template<class Target, class Source> bool ConvertValue(Target& target, Source source)
{
    return CTypedValuePtr(&target).SetFromValue(CTypedValuePtr(&source));
}
