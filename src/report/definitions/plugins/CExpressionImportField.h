#pragma once

#include "expression/nodes/CExpression.h"
#include "report/definitions/plugins/CPrintImportLibraries.h"

// Reads a field of a plug-in, which stays loaded as long as the node lives.
class CExpressionImportField : public CExpression
{
public:
    explicit CExpressionImportField(CImportedFieldPtr field);

    bool NeedsKey() const { return m_keyForm != ImportKeyForm::None; }
    // A range is an amount of money whose lower and upper 32 bits are its bounds.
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
