#pragma once

#include "expression/nodes/CExpression.h"
#include "report/definitions/plugins/CPrintImportLibraries.h"

// An expression node that reads a field of a plug-in. The plug-in stays loaded as long as the node lives.
class CExpressionImportField : public CExpression
{
public:
    explicit CExpressionImportField(CImportedFieldPtr field);

    bool NeedsKey() const { return m_keyForm != ImportKeyForm::None; }
    // A key that is a range is passed as a CCurrency, with its start in the lower 32 bits and its end in the upper 32.
    void SetKey(CExpressionHolder key) { m_key = std::move(key); }

    ExpressionType GetResultType() const override;
    bool Evaluate(const CTypedValuePtr& target) override;

private:
    bool EvaluateNumber(const CTypedValuePtr& target);
    bool EvaluateText(const CTypedValuePtr& target);

    CImportedFieldPtr m_field;
    ImportFieldType m_type = ImportFieldType::Unknown;
    ImportKeyForm m_keyForm = ImportKeyForm::None;
    CExpressionHolder m_key;
};
