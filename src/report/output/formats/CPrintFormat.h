#pragma once

#include "expression/values/CTypedValuePtr.h"

#include <memory>

class CPrintObject;
class CPrintTextField;

// Turns a value into the text that a field prints. A field owns its format.
class CPrintFormat
{
public:
    virtual ~CPrintFormat() = default;

    // For the field that will own the copy, which may be null. Null when the field's type has
    // no such format.
    virtual std::unique_ptr<CPrintFormat> Clone(const CPrintTextField* owner) const = 0;

    // type comes in as the field's and leaves as that of the text: String when it doesn't
    // read as a number. The override is what a template wrote behind the placeholder; formats
    // tell a null one from an empty one.
    virtual QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const = 0;

    // Before the object prints a value.
    virtual void PrepareForObject(const CPrintObject&) {}

    void SetFormatString(const QCString& text) { m_formatString = text; }
    const QCString& GetFormatString() const { return m_formatString; }

protected:
    explicit CPrintFormat(QCString formatString = {}) : m_formatString(std::move(formatString)) {}
    CPrintFormat(const CPrintFormat&) = default;
    CPrintFormat& operator=(const CPrintFormat&) = default;

    // A text that is neither null nor empty.
    static bool IsGiven(const ZnChar* text) { return text && *text; }
    // The value in another type; the empty value when it doesn't convert.
    template<class T> static T ValueAs(const CTypedValuePtr& value)
    {
        T result{};
        CTypedValuePtr(&result).SetFromValue(value);
        return result;
    }

private:
    QCString m_formatString;
};
