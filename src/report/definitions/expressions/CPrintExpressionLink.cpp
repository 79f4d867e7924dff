#include "report/definitions/expressions/CPrintExpressionLink.h"

#include "report/objects/base/CPrintObject.h"
#include "report/output/text/CPrintTextField.h"

#include <QScopedValueRollback>

bool CPrintExpressionLinkBase::Evaluate(const CTypedValuePtr& target)
{
    return m_object && target.SetFromObjectPointer(m_object);
}

bool CPrintExpressionFieldLink::Evaluate(const CTypedValuePtr& target)
{
    return m_field && target.SetFromObjectPointer(m_field);
}

ExpressionType CPrintExpressionField::GetResultType() const
{
    const CPrintTextField* const field = GetIdleField();
    const QScopedValueRollback asking(m_isAsking, true);
    return field ? field->GetType() : ExpressionType::None;
}

bool CPrintExpressionField::Evaluate(const CTypedValuePtr& target)
{
    CPrintTextField* const field = GetIdleField();
    const QScopedValueRollback asking(m_isAsking, true);
    return field && field->GetValue(target);
}
