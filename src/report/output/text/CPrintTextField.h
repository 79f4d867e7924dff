#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "expression/nodes/CExpression.h"
#include "report/output/formats/CPrintFormat.h"

#include <memory>

class CPrintTextField;
class CPrintTextObject;

using CPrintTextFieldHolder = std::unique_ptr<CPrintTextField>;

// The statistic keywords of a definition, as bits of a field's flags. Fields don't compute statistics; the scope bits
// (OnRepeat, OnPage, OnDocument) only tell the text object which passes it takes part in.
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

// Makes the field, with its format, for a value whose type was not known before.
class CPrintTextFieldCreator
{
public:
    virtual ~CPrintTextFieldCreator() = default;

    // May return null. It is called on whichever thread is laying out.
    virtual CPrintTextFieldHolder Create(const CExpressionHolder& value) = 0;
    // Compiles the field's expression once more, with the names that the object sees now. May return null.
    virtual CExpressionHolder Compile(CPrintObject&) { return {}; }
};

// Supplies one value to the template of the text object that owns it. Used by one thread at
// a time.
class CPrintTextField : public CExpressionTypedRoot
{
public:
    virtual ExpressionType GetType() const { return m_type; }
    // Returns bits of FieldStatistic.
    unsigned GetStatistic() const { return m_statistic; }

    // Converts the value into the target's type. Returns false when there is no value.
    virtual bool GetValue(const CTypedValuePtr& target) = 0;
    // Returns an empty text when there is nothing to print. The arguments are those of CPrintFormat::Format.
    virtual QCString FormatText(const ZnChar* formatOverride, ExpressionType& type) = 0;
    virtual CPrintTextFieldHolder Clone() const = 0;

    // Returns the former format. Either may be null, as a field needs no format.
    std::unique_ptr<CPrintFormat> SetFormat(std::unique_ptr<CPrintFormat> format)
    {
        return std::exchange(m_format, std::move(format));
    }
    const CPrintFormat* GetFormat() const { return m_format.get(); }

    // Tells the field which object prints it from now on.
    void Attach(const CPrintObject& object) { m_object = &object; }

    // A field needs a creator when its type is known only once it has been evaluated.
    virtual bool WantsCreator() const { return false; }
    virtual void SetCreator(std::unique_ptr<CPrintTextFieldCreator>) {}
    // Does nothing for a field without a creator.
    virtual void CompileAnew(CPrintObject&) {}

protected:
    explicit CPrintTextField(ExpressionType type, unsigned statistic = 0) : m_type(type), m_statistic(statistic) {}

    // Formats the value with the field's format, which must not be null.
    QCString FormatValue(const CTypedValuePtr& value, const ZnChar* formatOverride, ExpressionType& type);
    // Returns null until the field is attached.
    const CPrintObject* GetObject() const { return m_object; }

private:
    ExpressionType m_type;
    unsigned m_statistic;
    std::unique_ptr<CPrintFormat> m_format;
    const CPrintObject* m_object = nullptr;
};

// Makes a field, without a format, for the expression's result type. Returns null when there is no expression or the
// type can't be printed. The flags are used only when they name a kind of statistic.
CPrintTextFieldHolder CreateExpressionField(CExpressionHolder expression, unsigned flags = 0);

using ExpressionFieldFactory = CPrintTextFieldHolder (*)(CExpressionHolder expression, ExpressionType type);

// Replaces the factory that makes the plain (not statistic) fields for expressions of the type, and returns the former
// factory. With null such expressions get no field. Call it on the GUI thread, while no report is laid out.
ExpressionFieldFactory RegisterExpressionFieldFactory(ExpressionType type, ExpressionFieldFactory factory);

// Makes a field for a variable, which must outlive it. Returns null for a type that has no default format. When the low
// byte of the flags is not 0, it is the ExpressionType as which the variable prints.
CPrintTextFieldHolder CreateVariableField(const CTypedValuePtr& variable, unsigned flags = 0,
    bool withDefaultFormat = true);
