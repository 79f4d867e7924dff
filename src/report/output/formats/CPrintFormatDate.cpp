#include "report/output/formats/CPrintFormatDate.h"

#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/objects/base/CPrintObject.h"

#include <utility>

namespace {

bool IsSet(const CLanguageLocale& language)
{
    return language.language != CLanguageLocale().language;
}

CLanguageLocale FindLanguage(const CPrintObject& object)
{
    for (const CPrintObject* holder = &object; holder; holder = holder->GetParent()) {
        if (IsSet(holder->GetLanguage()))
            return holder->GetLanguage();
    }
    const CPrintDocumentFile* const document = object.GetDocumentContext();
    return document ? document->GetLanguage() : CLanguageLocale();
}

} // namespace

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
    if (const CLanguageLocale language = FindLanguage(object); IsSet(language))
        m_language = language;
}
