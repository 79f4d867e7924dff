#include "report/definitions/plugins/CExpressionImportField.h"

namespace {

// The getters of a plug-in's field for one type of result, one for each form of key.
template<class Result> struct Getters
{
    bool (CImportedField::*withoutKey)(Result*);
    bool (CImportedField::*byInteger)(std::int32_t, Result*);
    bool (CImportedField::*byText)(const char16_t*, Result*);
    bool (CImportedField::*byInteger2)(std::int32_t, Result*);
    bool (CImportedField::*byRange)(std::int32_t, std::int32_t, Result*);
};

using Field = CImportedField;
constexpr Getters<CImportNumber> NumberGetters{&Field::GetNumber, &Field::GetNumberByInteger, &Field::GetNumberByText,
    &Field::GetNumberByInteger2, &Field::GetNumberByRange};
constexpr Getters<char16_t*> TextGetters{&Field::GetText, &Field::GetTextByInteger, &Field::GetTextByText,
    &Field::GetTextByInteger2, &Field::GetTextByRange};

template<class Result>
bool Read(Field& field, const Getters<Result>& getters, ImportKeyForm form, CExpression* key, Result* result)
{
    int number = 0;
    QCString text;
    CCurrency range;
    switch (form) {
    case ImportKeyForm::None: return (field.*getters.withoutKey)(result);
    case ImportKeyForm::Integer: return key && key->EvaluateAs(&number) && (field.*getters.byInteger)(number, result);
    case ImportKeyForm::Integer2: return key && key->EvaluateAs(&number) && (field.*getters.byInteger2)(number, result);
    case ImportKeyForm::Text:
    case ImportKeyForm::Text2:
        return key && key->EvaluateAs(&text) && (field.*getters.byText)(text.GetWideBuffer(), result);
    case ImportKeyForm::Range:
        return key && key->EvaluateAs(&range)
               && (field.*getters.byRange)(static_cast<std::int32_t>(range.GetValue()),
                   static_cast<std::int32_t>(range.GetValue() >> 32), result);
    }
    return false;
}

} // namespace

CExpressionImportField::CExpressionImportField(CImportedFieldPtr field) : m_field(std::move(field))
{
    m_field->GetType(&m_type, &m_keyForm);
}

ExpressionType CExpressionImportField::GetResultType() const
{
    switch (m_type) {
    case ImportFieldType::Text: return ExpressionType::String;
    case ImportFieldType::Integer: return ExpressionType::Long;
    case ImportFieldType::Double: return ExpressionType::Double;
    case ImportFieldType::Currency:
    case ImportFieldType::Decimal: return ExpressionType::Currency;
    case ImportFieldType::Date: return ExpressionType::Date;
    case ImportFieldType::Unsigned: return ExpressionType::ULong;
    default: return ExpressionType::None;
    }
}

bool CExpressionImportField::Evaluate(const CTypedValuePtr& target)
{
    const ExpressionType type = GetResultType();
    const bool isNumber = type == ExpressionType::Long || type == ExpressionType::Double
                          || type == ExpressionType::Currency || type == ExpressionType::Date;
    return isNumber ? EvaluateNumber(target) : EvaluateText(target);
}

bool CExpressionImportField::EvaluateNumber(const CTypedValuePtr& target)
{
    CImportNumber number{};
    if (!Read(*m_field, NumberGetters, m_keyForm, m_key.get(), &number))
        return false;
    switch (GetResultType()) {
    case ExpressionType::Long: return target.SetFromInt(number.integer);
    case ExpressionType::Currency: return target.SetFromCurrency(CCurrency(number.currency));
    default: return target.SetFromDouble(number.real);
    }
}

bool CExpressionImportField::EvaluateText(const CTypedValuePtr& target)
{
    char16_t* given = nullptr;
    if (!Read(*m_field, TextGetters, m_keyForm, m_key.get(), &given))
        return false;
    const QCString text(given);
    if (given)
        m_field->FreeText(given);
    return target.SetFromString(text);
}
