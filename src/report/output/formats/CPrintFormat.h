#pragma once

#include "expression/values/CTypedValuePtr.h"

#include <memory>

class CPrintObject;

// Turns a value into the text that a field prints. A field owns its format.
class CPrintFormat
{
public:
    virtual ~CPrintFormat() = default;

    // Makes a copy for another field of the given type. Returns null when that type has no such format.
    virtual std::unique_ptr<CPrintFormat> Clone(ExpressionType ownerType) const = 0;

    // On entry `type` is the field's type; on return it is the type of the text, which is String when a number no
    // longer reads as one. The override is the pattern that a template wrote behind the placeholder; some formats treat
    // a null override differently from an empty one.
    virtual QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const = 0;

    // Called each time before the object prints a value with this format.
    virtual void PrepareForObject(const CPrintObject&) {}

    void SetFormatString(const QCString& text) { m_formatString = text; }
    const QCString& GetFormatString() const { return m_formatString; }

protected:
    explicit CPrintFormat(QCString formatString = {}) : m_formatString(std::move(formatString)) {}
    CPrintFormat(const CPrintFormat&) = default;
    CPrintFormat& operator=(const CPrintFormat&) = default;

    // True for a text that is neither null nor empty.
    static bool IsGiven(const ZnChar* text) { return text && *text; }
    // Converts the value to T, giving a default T when it doesn't convert.
    template<class T> static T ValueAs(const CTypedValuePtr& value)
    {
        T result{};
        CTypedValuePtr(&result).SetFromValue(value);
        return result;
    }

private:
    QCString m_formatString;
};
