#include "report/output/text/CPrintTextField.h"

#include "base/core/IsGuiThread.h"
#include "expression/nodes/CPreviewScope.h"
#include "report/output/formats/PatternFormats.h"
#include "report/output/text/TextFields.h"

#include <array>
#include <utility>

namespace {

// Indexed by ExpressionType.
using FactoryTable = std::array<ExpressionFieldFactory, 21>;

CPrintTextFieldHolder CreateTypedField(CExpressionHolder expression, ExpressionType type)
{
    return std::make_unique<CPrintTextFieldExpression>(std::move(expression), type, 0);
}

CPrintTextFieldHolder CreateDeferredField(CExpressionHolder expression, ExpressionType)
{
    return std::make_unique<CPrintTextFieldExpressionPtr>(std::move(expression));
}

bool HasText(ExpressionType type)
{
    return type >= ExpressionType::Bool && type <= ExpressionType::Date && type != ExpressionType::Unstored;
}

FactoryTable MakeFactories()
{
    FactoryTable factories{};
    for (std::size_t code = 0; code < factories.size(); ++code)
        factories[code] = HasText(static_cast<ExpressionType>(code)) ? &CreateTypedField : nullptr;
    factories[static_cast<std::size_t>(ExpressionType::None)] = &CreateDeferredField;
    return factories;
}

// Null for a number that the table has no row for.
ExpressionFieldFactory* FindFactoryRow(ExpressionType type)
{
    static FactoryTable factories = MakeFactories();
    const auto code = static_cast<std::size_t>(type);
    return code < factories.size() ? &factories[code] : nullptr;
}

} // namespace

QCString CPrintTextField::FormatValue(const CTypedValuePtr& value, const ZnChar* formatOverride, ExpressionType& type)
{
    if (m_object)
        m_format->PrepareForObject(*m_object);
    return m_format->Format(value, type, formatOverride);
}

CPrintTextFieldHolder CreateExpressionField(CExpressionHolder expression, unsigned flags)
{
    if (!expression)
        return {};
    const ExpressionType type = expression->GetResultType();
    if ((flags & FieldStatistic::KindMask) && HasText(type) && type != ExpressionType::Bool)
        return std::make_unique<CPrintTextFieldExpression>(std::move(expression), type, flags);
    // When the type rests on a condition, each value has its own.
    const CSettledTypeScope settled;
    const ExpressionFieldFactory* const row = FindFactoryRow(expression->GetResultType());
    return row && *row ? (*row)(std::move(expression), type) : nullptr;
}

ExpressionFieldFactory RegisterExpressionFieldFactory(ExpressionType type, ExpressionFieldFactory factory)
{
    Q_ASSERT(IsGuiThread());
    ExpressionFieldFactory* const row = FindFactoryRow(type);
    return row ? std::exchange(*row, factory) : nullptr;
}

CPrintTextFieldHolder CreateVariableField(const CTypedValuePtr& variable, unsigned flags, bool withDefaultFormat)
{
    constexpr unsigned TypeMask = 0xff;
    const ExpressionType type = flags & TypeMask ? static_cast<ExpressionType>(flags & TypeMask) : variable.type;
    std::unique_ptr<CPrintFormat> format = CPrintFormatStringEx::CreateForVariable(type);
    if (!format)
        return {};
    auto field = std::make_unique<CPrintTextFieldPtr>(variable, type, flags & ~TypeMask);
    if (withDefaultFormat)
        field->SetFormat(std::move(format));
    return field;
}
