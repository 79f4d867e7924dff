#pragma once

#include "base/strings/QCString.h"
#include "base/text/CByteBlock.h"
#include "base/time/CCurrency.h"
#include "base/time/COleDateTime.h"
#include "expression/values/CFraction.h"
#include "expression/values/ExpressionType.h"

#include <cstdint>
#include <type_traits>

// Maps each ExpressionType to the C++ type that stores it, and dispatches on a type that is known only at run time.

class CExpressionTypedRoot;

// The value of a variable of a reference type: the address of an object that somebody else owns. It has the same layout
// as a pointer to a CExpressionTypedRoot, so such a pointer can serve as the variable.
struct CObjectReference
{
    quintptr address = 0;

    CObjectReference() = default;
    CObjectReference(CExpressionTypedRoot* object) : address(reinterpret_cast<quintptr>(object)) {}

    friend bool operator==(CObjectReference a, CObjectReference b) { return a.address == b.address; }
    friend bool operator!=(CObjectReference a, CObjectReference b) { return a.address != b.address; }
    friend bool operator<(CObjectReference a, CObjectReference b) { return a.address < b.address; }
};

template<ExpressionType type> struct StorageOf
{
    using Type = CObjectReference;
};
template<> struct StorageOf<ExpressionType::Bool>
{
    using Type = int;
};
template<> struct StorageOf<ExpressionType::Byte>
{
    using Type = std::uint8_t;
};
template<> struct StorageOf<ExpressionType::Short>
{
    using Type = std::int16_t;
};
template<> struct StorageOf<ExpressionType::UShort>
{
    using Type = std::uint16_t;
};
template<> struct StorageOf<ExpressionType::Long>
{
    using Type = int;
};
template<> struct StorageOf<ExpressionType::ULong>
{
    using Type = unsigned;
};
template<> struct StorageOf<ExpressionType::Int64>
{
    using Type = std::int64_t;
};
template<> struct StorageOf<ExpressionType::UInt64>
{
    using Type = std::uint64_t;
};
template<> struct StorageOf<ExpressionType::Float>
{
    using Type = float;
};
template<> struct StorageOf<ExpressionType::Double>
{
    using Type = double;
};
template<> struct StorageOf<ExpressionType::Fraction>
{
    using Type = CFraction;
};
template<> struct StorageOf<ExpressionType::Currency>
{
    using Type = CCurrency;
};
template<> struct StorageOf<ExpressionType::String>
{
    using Type = QCString;
};
template<> struct StorageOf<ExpressionType::Date>
{
    using Type = COleDateTime;
};

template<ExpressionType type> using TypeConstant = std::integral_constant<ExpressionType, type>;
// The C++ type for the TypeConstant that VisitValueType passes to its visitor.
template<class Constant> using ValueOf = typename StorageOf<Constant::value>::Type;

// Calls visit with the TypeConstant of the type, and returns its answer. Returns false without calling it for None,
// Unstored, Bytes and a number that is no ExpressionType.
template<class Visit> bool VisitValueType(ExpressionType type, Visit&& visit)
{
    switch (type) {
    case ExpressionType::Bool: return visit(TypeConstant<ExpressionType::Bool>());
    case ExpressionType::Byte: return visit(TypeConstant<ExpressionType::Byte>());
    case ExpressionType::Short: return visit(TypeConstant<ExpressionType::Short>());
    case ExpressionType::UShort: return visit(TypeConstant<ExpressionType::UShort>());
    case ExpressionType::Long: return visit(TypeConstant<ExpressionType::Long>());
    case ExpressionType::ULong: return visit(TypeConstant<ExpressionType::ULong>());
    case ExpressionType::Int64: return visit(TypeConstant<ExpressionType::Int64>());
    case ExpressionType::UInt64: return visit(TypeConstant<ExpressionType::UInt64>());
    case ExpressionType::Float: return visit(TypeConstant<ExpressionType::Float>());
    case ExpressionType::Double: return visit(TypeConstant<ExpressionType::Double>());
    case ExpressionType::Fraction: return visit(TypeConstant<ExpressionType::Fraction>());
    case ExpressionType::Currency: return visit(TypeConstant<ExpressionType::Currency>());
    case ExpressionType::String: return visit(TypeConstant<ExpressionType::String>());
    case ExpressionType::Date: return visit(TypeConstant<ExpressionType::Date>());
    case ExpressionType::Pointer: return visit(TypeConstant<ExpressionType::Pointer>());
    case ExpressionType::Object: return visit(TypeConstant<ExpressionType::Object>());
    case ExpressionType::OtherObject: return visit(TypeConstant<ExpressionType::OtherObject>());
    default: return false;
    }
}

// Like VisitValueType, but only for the types from Bool to UInt64.
template<class Visit> bool VisitWholeNumber(ExpressionType type, Visit&& visit)
{
    return VisitValueType(type, [&visit](auto constant) {
        if constexpr (IsWholeNumber(decltype(constant)::value))
            return visit(constant);
        else
            return false;
    });
}

// True when T is the C++ type in which values of the given type are stored. False for the types that VisitValueType
// doesn't visit.
template<class T> bool IsStoredAs(ExpressionType type)
{
    return VisitValueType(type, [](auto constant) { return std::is_same_v<T, ValueOf<decltype(constant)>>; });
}
