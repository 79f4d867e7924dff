#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "expression/nodes/CExpression.h"
#include "report/output/formats/CPrintFormat.h"

#include <memory>

class CPrintTextField;
class CPrintTextObject;

using CPrintTextFieldHolder = std::unique_ptr<CPrintTextField>;

// The statistic keywords of a definition, as bits of a field's flags. No field computes one;
// their scope tells the text object which passes it takes part in.
namespace FieldStatistic {
enum : unsigned {
    Sum = 0x100,
    Maximum = 0x200,
    Minimum = 0x300,
    Average = 0x400,
    Median = 0x500,
    Value = 0x600,
    KindMask = 0xff00,
    OnRepeat = 0x10000,
    OnPage = 0x20000,
    OnDocument = 0x40000,
};
}

// Makes the field, with its format, for an expression whose type has become known.
class CPrintTextFieldCreator
{
public:
    virtual ~CPrintTextFieldCreator() = default;

    // Null is allowed. Called on whichever thread lays out.
    virtual CPrintTextFieldHolder Create(ExpressionType type) = 0;
};

// Supplies one value to the template of the text object that owns it. Used by one thread at
// a time.
class CPrintTextField : public CExpressionTypedRoot
{
public:
    virtual ExpressionType GetType() const { return m_type; }
    // Bits of FieldStatistic.
    unsigned GetStatistic() const { return m_statistic; }

    // Converts into the target; false when there is no value.
    virtual bool GetValue(const CTypedValuePtr& target) = 0;
    // Empty when there is nothing to print. The arguments are those of CPrintFormat::Format.
    virtual QCString FormatText(const ZnChar* formatOverride, ExpressionType& type) = 0;
    virtual CPrintTextFieldHolder Clone() const = 0;

    // Returns the former one. A field may have none.
    std::unique_ptr<CPrintFormat> SetFormat(std::unique_ptr<CPrintFormat> format) { return std::exchange(m_format, std::move(format)); }
    const CPrintFormat* GetFormat() const { return m_format.get(); }

    // The object that prints the field from now on.
    void Attach(const CPrintObject& object) { m_object = &object; }

    // A field whose type only evaluation settles needs a creator.
    virtual bool WantsCreator() const { return false; }
    virtual void SetCreator(std::unique_ptr<CPrintTextFieldCreator>) {}

protected:
    explicit CPrintTextField(ExpressionType type, unsigned statistic = 0) : m_type(type), m_statistic(statistic) {}

    // Through the format, which must be there.
    QCString FormatValue(const CTypedValuePtr& value, const ZnChar* formatOverride, ExpressionType& type);
    // Null until the field is attached.
    const CPrintObject* GetObject() const { return m_object; }

private:
    ExpressionType m_type;
    unsigned m_statistic;
    std::unique_ptr<CPrintFormat> m_format;
    const CPrintObject* m_object = nullptr;
};

// A field without a format for the expression's result type; null for no expression and for
// a type that has no text. The flags count when they name a kind of statistic.
CPrintTextFieldHolder CreateExpressionField(CExpressionHolder expression, unsigned flags = 0);

using ExpressionFieldFactory = CPrintTextFieldHolder (*)(CExpressionHolder expression, ExpressionType type);

// Replaces what makes the fields without a statistic for expressions of the type; with null they get no field.
// Returns the former factory. To be called on the GUI thread, while no report is laid out.
ExpressionFieldFactory RegisterExpressionFieldFactory(ExpressionType type, ExpressionFieldFactory factory);

// A field for a variable that outlives it; null for a type that has no default format. When the low byte of the
// flags is not 0, it is the ExpressionType as which the variable prints.
CPrintTextFieldHolder CreateVariableField(const CTypedValuePtr& variable, unsigned flags = 0, bool withDefaultFormat = true);
