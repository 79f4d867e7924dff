#include "expression/values/CTypedValuePtr.h"

#include "base/text/NumberText.h"
#include "expression/values/DoubleText.h"

#include <QLocale>

#include <cmath>
#include <cstring>
#include <limits>

namespace {

// Cuts toward zero and clamps to the bounds of the type. NaN gives 0.
template<class Whole> Whole Truncate(double value)
{
    using Limits = std::numeric_limits<Whole>;
    if (std::isnan(value))
        return 0;
    // A double may be unable to hold the type's maximum exactly, but it can hold the next power of two.
    if (value >= std::ldexp(1.0, Limits::digits))
        return Limits::max();
    return value <= static_cast<double>(Limits::min()) ? Limits::min() : static_cast<Whole>(value);
}

CCurrency RoundToCurrency(double value)
{
    const double scaled = std::round(value * CCurrency::Scale);
    constexpr double limit = 9223372036854775807.0;
    return std::fabs(scaled) < limit ? CCurrency(static_cast<std::int64_t>(scaled)) : CCurrency(CCurrency::Null);
}

// Reads an amount in the user's notation, or else with "." as the decimal point. The digits are read one by one,
// because a double would lose precision.
CCurrency ParseAmount(const QCString& text)
{
    bool isNumber = false;
    QLocale().toDouble(text, &isNumber);
    if (isNumber)
        return ParseCurrencyTextLocale(text.GetWideBuffer());
    QLocale::c().toDouble(text, &isNumber);
    return isNumber ? ParseCurrencyTextC(text.GetWideBuffer()) : ParseCurrencyText(text.GetWideBuffer());
}

// Each Source struct offers its value in the few forms from which Store can fill a variable of any type.

template<class Whole> struct WholeSource
{
    Whole value;

    int ToLong() const { return static_cast<int>(value); }
    unsigned ToULong() const { return static_cast<unsigned>(value); }
    std::int64_t ToInt64() const { return static_cast<std::int64_t>(value); }
    std::uint64_t ToUInt64() const { return static_cast<std::uint64_t>(value); }
    double ToDouble() const { return static_cast<double>(value); }
    CFraction ToFraction() const { return CFraction(ToLong()); }
    CCurrency ToCurrency() const { return CCurrency(sizeof(Whole) < 8 ? ToInt64() * CCurrency::Scale : ToInt64()); }
    QCString ToText() const { return QString::number(value); }
    Whole GetStored() const { return value; }
};

template<class Real> struct RealSource
{
    Real value;

    int ToLong() const { return Truncate<int>(value); }
    unsigned ToULong() const { return Truncate<unsigned>(value); }
    std::int64_t ToInt64() const { return Truncate<std::int64_t>(value); }
    std::uint64_t ToUInt64() const { return Truncate<std::uint64_t>(value); }
    double ToDouble() const { return value; }
    CFraction ToFraction() const { return CFraction(ToLong()); }
    CCurrency ToCurrency() const { return RoundToCurrency(value); }
    QCString ToText() const { return QString::number(static_cast<double>(value)); }
    Real GetStored() const { return value; }
};

struct FractionSource
{
    CFraction value;

    int ToLong() const { return value.GetQuotient(); }
    unsigned ToULong() const { return static_cast<unsigned>(ToLong()); }
    std::int64_t ToInt64() const { return ToLong(); }
    std::uint64_t ToUInt64() const { return static_cast<std::uint64_t>(ToInt64()); }
    double ToDouble() const { return value.ToDouble(); }
    CFraction ToFraction() const { return value; }
    CCurrency ToCurrency() const { return RoundToCurrency(ToDouble()); }
    QCString ToText() const { return value.ToText(); }
    CFraction GetStored() const { return value; }
};

struct CurrencySource
{
    CCurrency value;

    int ToLong() const { return static_cast<int>(ToInt64()); }
    unsigned ToULong() const { return static_cast<unsigned>(ToInt64()); }
    std::int64_t ToInt64() const { return value.GetValue() / CCurrency::Scale; }
    std::uint64_t ToUInt64() const { return static_cast<std::uint64_t>(ToInt64()); }
    double ToDouble() const { return value.ToDouble(); }
    CFraction ToFraction() const { return CFraction(ToLong()); }
    CCurrency ToCurrency() const { return value; }
    QCString ToText() const { return value.Format(); }
    CCurrency GetStored() const { return value; }
};

struct TextSource
{
    const QCString& value;

    int ToLong() const { return WideToLong(value.GetWideBuffer()); }
    unsigned ToULong() const { return WideToULong(value.GetWideBuffer()); }
    std::int64_t ToInt64() const { return ToLong(); }
    std::uint64_t ToUInt64() const { return ToLong() < 0 ? static_cast<std::uint64_t>(ToInt64()) : ToULong(); }
    double ToDouble() const { return ParseDoubleText(value); }
    CFraction ToFraction() const
    {
        CFraction fraction;
        fraction.Parse(value.GetWideBuffer());
        return fraction;
    }
    CCurrency ToCurrency() const { return ParseAmount(value); }
    QCString ToText() const { return value; }
};

struct DateSource : RealSource<double>
{
    const COleDateTime& date;

    explicit DateSource(const COleDateTime& date) : RealSource{date.GetOleDate()}, date(date) {}
    QCString ToText() const { return date.FormatLocale(0, COleDateTime::UserLcid); }
};

void StoreBytes(CByteBlock& block, const void* bytes, std::size_t size)
{
    block.EnsureCapacity(static_cast<unsigned>(size));
    if (size)
        std::memcpy(block.GetData(), bytes, size);
}

template<class Source> void StoreBytes(CByteBlock& block, const Source& source)
{
    const auto value = source.GetStored();
    StoreBytes(block, &value, sizeof value);
}

void StoreBytes(CByteBlock& block, const TextSource& source)
{
    StoreBytes(block, source.value.utf16(), static_cast<std::size_t>(source.value.size()) * sizeof(ZnChar));
}

template<class Source> bool Store(const CTypedValuePtr& target, const Source& source)
{
    switch (target.type) {
    case ExpressionType::Bool:
    case ExpressionType::Long: target.As<int>() = source.ToLong(); return true;
    case ExpressionType::Byte: target.As<std::uint8_t>() = static_cast<std::uint8_t>(source.ToLong()); return true;
    case ExpressionType::Short: target.As<std::int16_t>() = static_cast<std::int16_t>(source.ToLong()); return true;
    case ExpressionType::UShort: target.As<std::uint16_t>() = static_cast<std::uint16_t>(source.ToLong()); return true;
    case ExpressionType::ULong: target.As<unsigned>() = source.ToULong(); return true;
    case ExpressionType::Int64: target.As<std::int64_t>() = source.ToInt64(); return true;
    case ExpressionType::UInt64: target.As<std::uint64_t>() = source.ToUInt64(); return true;
    case ExpressionType::Float: target.As<float>() = static_cast<float>(source.ToDouble()); return true;
    case ExpressionType::Double: target.As<double>() = source.ToDouble(); return true;
    case ExpressionType::Fraction: target.As<CFraction>() = source.ToFraction(); return true;
    case ExpressionType::Currency: target.As<CCurrency>() = source.ToCurrency(); return true;
    case ExpressionType::String: target.As<QCString>() = source.ToText(); return true;
    case ExpressionType::Date: target.As<COleDateTime>().SetOleDate(source.ToDouble()); return true;
    case ExpressionType::Bytes: StoreBytes(target.As<CByteBlock>(), source); return true;
    case ExpressionType::Pointer:
    case ExpressionType::Object:
    case ExpressionType::OtherObject:
        if (source.ToInt64() != 0)
            return false;
        target.As<CObjectReference>() = {};
        return true;
    default: return false;
    }
}

// An object converts to a number as its address, and to a truth value as whether it isn't null.
bool StoreReference(const CTypedValuePtr& target, CObjectReference value)
{
    switch (target.type) {
    case ExpressionType::Bool: target.As<int>() = value.address != 0; return true;
    case ExpressionType::Fraction:
    case ExpressionType::Currency: return false;
    case ExpressionType::Pointer:
    case ExpressionType::Object:
    case ExpressionType::OtherObject: target.As<CObjectReference>() = value; return true;
    default: return Store(target, WholeSource<std::uint64_t>{value.address});
    }
}

} // namespace

bool CTypedValuePtr::SetFromByte(std::uint8_t value) const
{
    return Store(*this, WholeSource<std::uint8_t>{value});
}
bool CTypedValuePtr::SetFromShort(std::int16_t value) const
{
    return Store(*this, WholeSource<std::int16_t>{value});
}
bool CTypedValuePtr::SetFromUShort(std::uint16_t value) const
{
    return Store(*this, WholeSource<std::uint16_t>{value});
}
bool CTypedValuePtr::SetFromInt(int value) const
{
    return Store(*this, WholeSource<int>{value});
}
bool CTypedValuePtr::SetFromUInt(unsigned value) const
{
    return Store(*this, WholeSource<unsigned>{value});
}
bool CTypedValuePtr::SetFromInt64(std::int64_t value) const
{
    return Store(*this, WholeSource<std::int64_t>{value});
}
bool CTypedValuePtr::SetFromUInt64(std::uint64_t value) const
{
    return Store(*this, WholeSource<std::uint64_t>{value});
}
bool CTypedValuePtr::SetFromFloat(float value) const
{
    return Store(*this, RealSource<float>{value});
}
bool CTypedValuePtr::SetFromDouble(double value) const
{
    return Store(*this, RealSource<double>{value});
}
bool CTypedValuePtr::SetFromFraction(CFraction value) const
{
    return Store(*this, FractionSource{value});
}
bool CTypedValuePtr::SetFromCurrency(CCurrency value) const
{
    return Store(*this, CurrencySource{value});
}
bool CTypedValuePtr::SetFromString(const QCString& value) const
{
    return Store(*this, TextSource{value});
}
bool CTypedValuePtr::SetFromPointer(CObjectReference value) const
{
    return StoreReference(*this, value);
}

bool CTypedValuePtr::SetFromDate(const COleDateTime& value) const
{
    if (type != ExpressionType::Date)
        return Store(*this, DateSource(value));
    As<COleDateTime>() = value;
    return true;
}

bool CTypedValuePtr::SetFromObjectPointer(CObjectReference value) const
{
    return type != ExpressionType::OtherObject && StoreReference(*this, value);
}

bool CTypedValuePtr::SetFromValue(const CTypedValuePtr& source) const
{
    switch (source.type) {
    case ExpressionType::Bool:
    case ExpressionType::Long: return SetFromInt(source.As<int>());
    case ExpressionType::Byte: return SetFromByte(source.As<std::uint8_t>());
    case ExpressionType::Short: return SetFromShort(source.As<std::int16_t>());
    case ExpressionType::UShort: return SetFromUShort(source.As<std::uint16_t>());
    case ExpressionType::ULong: return SetFromUInt(source.As<unsigned>());
    case ExpressionType::Int64: return SetFromInt64(source.As<std::int64_t>());
    case ExpressionType::UInt64: return SetFromUInt64(source.As<std::uint64_t>());
    case ExpressionType::Float: return SetFromFloat(source.As<float>());
    case ExpressionType::Double: return SetFromDouble(source.As<double>());
    case ExpressionType::Fraction: return SetFromFraction(source.As<CFraction>());
    case ExpressionType::Currency: return SetFromCurrency(source.As<CCurrency>());
    case ExpressionType::String: return SetFromString(source.As<QCString>());
    case ExpressionType::Date: return SetFromDate(source.As<COleDateTime>());
    case ExpressionType::Pointer:
    case ExpressionType::OtherObject: return SetFromPointer(source.As<CObjectReference>());
    case ExpressionType::Object: return SetFromObjectPointer(source.As<CObjectReference>());
    case ExpressionType::Bytes:
        if (type != ExpressionType::Bytes)
            return false;
        StoreBytes(As<CByteBlock>(), source.As<CByteBlock>().GetData(), source.As<CByteBlock>().GetSize());
        return true;
    default: return false;
    }
}

void CTypedValuePtr::SetFromDoubleOrDate(double value) const
{
    if (type == ExpressionType::Double || type == ExpressionType::Float || type == ExpressionType::Date)
        SetFromDouble(value);
}

double CTypedValuePtr::GetAsDouble() const
{
    switch (type) {
    case ExpressionType::ULong: return static_cast<int>(As<unsigned>());
    case ExpressionType::UInt64: return static_cast<double>(static_cast<std::int64_t>(As<std::uint64_t>()));
    case ExpressionType::String: return QLocale().toDouble(As<QCString>());
    case ExpressionType::None:
    case ExpressionType::Unstored:
    case ExpressionType::Bytes:
    case ExpressionType::Pointer:
    case ExpressionType::Object:
    case ExpressionType::OtherObject: return std::numeric_limits<double>::max();
    default: break;
    }
    double value = std::numeric_limits<double>::max();
    CTypedValuePtr(&value).SetFromValue(*this);
    return value;
}

namespace {

void FormatDebugDate(const COleDateTime& date, CSafeStringBuilder& out)
{
    switch (date.GetStatus()) {
    case COleDateTime::Valid: out.AppendQString(date.FormatLocale(0, COleDateTime::UserLcid)); break;
    case COleDateTime::Null: out.AppendA("(null)"); break;
    default: out.AppendA("(invalid)"); break;
    }
}

void FormatDebugBytes(const CByteBlock& block, CSafeStringBuilder& out)
{
    out.AppendA("#=");
    out.AppendUInt64(block.GetSize(), 10);
    out.AppendA(" ");
    const QByteArray bytes(reinterpret_cast<const char*>(block.GetData()), static_cast<int>(block.GetSize()));
    out.AppendA(bytes.toHex().constData());
}

} // namespace

void CTypedValuePtr::FormatDebugText(CSafeStringBuilder& out) const
{
    switch (type) {
    case ExpressionType::Float: AppendDouble(out, static_cast<double>(As<float>())); return;
    case ExpressionType::Double: AppendDouble(out, As<double>()); return;
    case ExpressionType::Date: FormatDebugDate(As<COleDateTime>(), out); return;
    case ExpressionType::Bytes: FormatDebugBytes(As<CByteBlock>(), out); return;
    case ExpressionType::Pointer:
    case ExpressionType::Object:
    case ExpressionType::OtherObject:
        out.AppendA(type == ExpressionType::Pointer ? "[^" : "[T^");
        out.AppendUInt64(As<CObjectReference>().address, type == ExpressionType::OtherObject ? 16 : 10);
        out.AppendA("]");
        return;
    default: break;
    }
    QCString text;
    CTypedValuePtr(&text).SetFromValue(*this);
    out.AppendQCString(text);
}

bool CTypedValuePtr::IsNull() const
{
    return !address || VisitValueType(type, [this](auto constant) {
        using T = ValueOf<decltype(constant)>;
        if constexpr (std::is_integral_v<T>)
            return type != ExpressionType::Bool && As<T>() == std::numeric_limits<T>::max();
        else if constexpr (std::is_same_v<T, QCString>)
            return As<T>().isEmpty();
        else if constexpr (std::is_floating_point_v<T> || std::is_same_v<T, CObjectReference>)
            return false;
        else
            return As<T>().IsNull();
    });
}
