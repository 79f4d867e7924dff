#include "report/output/formats/CPrintFormatDate.h"

#include "report/objects/base/CPrintObject.h"

QCString CPrintFormatDate::Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const
{
    type = ExpressionType::Date;
    const auto date = ValueAs<COleDateTime>(value);
    if (!date.IsValid())
        return {};
    const ZnChar* const pattern = IsGiven(formatOverride) ? formatOverride : GetFormatString().GetWideBuffer();
    return *pattern ? date.Format(pattern, m_language) : date.FormatLocale(m_parts, m_language);
}

void CPrintFormatDate::PrepareForObject(const CPrintObject& object)
{
    if (std::exchange(m_isLanguageLookedUp, true))
        return;
    for (const CPrintObject* holder = &object; holder; holder = holder->GetParent()) {
        if (holder->GetLanguage().language != -1) {
            m_language = holder->GetLanguage();
            return;
        }
    }
}
