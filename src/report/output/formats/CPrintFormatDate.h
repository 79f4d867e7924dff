#pragma once

#include "report/output/formats/CPrintFormatGeneric.h"

// Formats a date by a strftime pattern: the override if there is one, or else its own. Without a pattern it writes the
// short form of its language.
class CPrintFormatDate : public CPrintFormat
{
public:
    explicit CPrintFormatDate(const CPrintFormatGeneric& settings)
        : CPrintFormat(settings), m_parts(settings.dateParts), m_language(settings.language)
    {
    }

    std::unique_ptr<CPrintFormat> Clone(ExpressionType) const override
    {
        return std::make_unique<CPrintFormatDate>(*this);
    }
    QCString Format(const CTypedValuePtr& value, ExpressionType& type, const ZnChar* formatOverride) const override;
    // The first call takes the language of the nearest object that has one, or else the document's.
    void PrepareForObject(const CPrintObject& object) override;

private:
    int m_parts;
    CLanguageLocale m_language;
    bool m_isLanguageLookedUp = false;
};
