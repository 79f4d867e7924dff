#pragma once

#include "base/core/CSBBTree.h"
#include "expression/values/CTypedValuePtr.h"

#include <cstddef>
#include <cstring>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

// One value of any ExpressionType, stored inside the object, so that a number needs no heap memory. Copies are
// independent of each other.
class CExpressionVariant
{
public:
    CExpressionVariant() = default;
    // The empty value of a type: 0, an empty text or block, null for the other kinds.
    explicit CExpressionVariant(ExpressionType type) { Create(type); }
    explicit CExpressionVariant(const CTypedValuePtr& variable) { AssignFromTypedPtr(variable); }
    CExpressionVariant(const CExpressionVariant& other) { Copy(other); }
    CExpressionVariant(CExpressionVariant&& other) noexcept { Take(other); }
    ~CExpressionVariant() { Clear(); }

    CExpressionVariant& operator=(const CExpressionVariant& other)
    {
        if (this != &other) {
            Clear();
            Copy(other);
        }
        return *this;
    }
    CExpressionVariant& operator=(CExpressionVariant&& other) noexcept
    {
        if (this != &other) {
            Clear();
            Take(other);
        }
        return *this;
    }
    // Takes over the variable's type and copies its value.
    void AssignFromTypedPtr(const CTypedValuePtr& variable);

    ExpressionType GetType() const { return m_type; }
    // Replaces the value with the empty value of the type.
    void SetType(ExpressionType type)
    {
        Clear();
        Create(type);
    }
    void Clear()
    {
        if (OwnsMemory(m_type))
            Destroy();
        m_type = ExpressionType::None;
    }

    // Returns a pointer to the held value, which is valid until the type changes.
    CTypedValuePtr GetTypedPtr() const;
    // Returns the held value. T must be the C++ type that ValueStorage.h gives for GetType().
    template<class T> T& As()
    {
        Q_ASSERT(Holds<T>());
        return *reinterpret_cast<T*>(m_payload);
    }
    template<class T> const T& As() const
    {
        Q_ASSERT(Holds<T>());
        return *reinterpret_cast<const T*>(m_payload);
    }

    // Converts by the rules of CTypedValuePtr. Returns false and changes nothing when there is no conversion.
    bool ConvertTo(ExpressionType type);

    // Unlike ConvertTo, this keeps the stored number unscaled (5 becomes 0.0005 of money) and rounds fractions. Returns
    // false and changes nothing when the change isn't possible or a fraction doesn't fit in the type.
    bool ChangeType(ExpressionType type);
    // The two cases of ChangeType: ConvertText when the old or the new type is String, ConvertNumeric otherwise.
    bool ConvertText(ExpressionType type);
    bool ConvertNumeric(ExpressionType type);

    // These compare the types first and then the values. All byte blocks count as equal.
    bool IsEqual(const CExpressionVariant& other) const;
    bool IsNotEqual(const CExpressionVariant& other) const { return !IsEqual(other); }
    bool IsLess(const CExpressionVariant& other) const;
    friend bool operator<(const CExpressionVariant& a, const CExpressionVariant& b) { return a.IsLess(b); }

private:
    // A byte block is too large for the payload, which therefore holds a pointer to it.
    using BlockHolder = std::unique_ptr<CByteBlock>;

    static constexpr std::size_t PayloadSize = 8;
    static_assert(
        sizeof(QCString) <= PayloadSize && sizeof(COleDateTime) <= PayloadSize && sizeof(CCurrency) <= PayloadSize);

    template<class T> bool Holds() const
    {
        return m_type == ExpressionType::Bytes ? std::is_same_v<T, BlockHolder> : IsStoredAs<T>(m_type);
    }

    static constexpr bool OwnsMemory(ExpressionType type)
    {
        return type >= ExpressionType::String && type <= ExpressionType::Bytes;
    }

    void Create(ExpressionType type)
    {
        m_type = type;
        std::memset(m_payload, 0, PayloadSize);
        if (type >= ExpressionType::Currency)
            CreateObject();
    }
    void Copy(const CExpressionVariant& other)
    {
        if (OwnsMemory(other.m_type)) {
            CopyObject(other);
        } else {
            m_type = other.m_type;
            std::memcpy(m_payload, other.m_payload, PayloadSize);
        }
    }
    // Moving the bytes is safe, because QString, QDateTime and unique_ptr hold no pointers to themselves.
    void Take(CExpressionVariant& other)
    {
        m_type = std::exchange(other.m_type, ExpressionType::None);
        std::memcpy(m_payload, other.m_payload, PayloadSize);
    }

    void CreateObject();
    void CopyObject(const CExpressionVariant& other);
    void Destroy();

    bool StoreNumberAs(ExpressionType type, const CTypedValuePtr& number);
    bool ConvertFraction(ExpressionType type);
    bool ConvertBytes(ExpressionType type);

    ExpressionType m_type = ExpressionType::None;
    alignas(PayloadSize) std::byte m_payload[PayloadSize] = {};
};

// A temporary value in the course of an evaluation.
using CExpressionScratchValue = CExpressionVariant;

// The arguments of one IsGlobalUnique call. Shorter lists sort first; in lists of equal length the first difference
// decides.
class CGlobalUniqueItem
{
public:
    void Append(CExpressionVariant value) { m_values.push_back(std::move(value)); }

    bool IsEqual(const CGlobalUniqueItem& other) const;
    bool IsLess(const CGlobalUniqueItem& other) const;
    friend bool operator<(const CGlobalUniqueItem& a, const CGlobalUniqueItem& b) { return a.IsLess(b); }

private:
    std::vector<CExpressionVariant> m_values;
};

// The sets in which IsFirstEncounter and IsGlobalUnique remember what they have seen.
using CExpressionVariantMap = CSBBTree<CExpressionVariant>;
using CGlobalUniqueItems = CSBBTree<CGlobalUniqueItem>;
