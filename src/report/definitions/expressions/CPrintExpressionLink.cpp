#include "report/definitions/expressions/CPrintExpressionLink.h"

#include "report/objects/base/CPrintObject.h"
#include "report/output/text/CPrintTextField.h"

#include <QScopedValueRollback>

namespace {

// Limits how many fields one evaluation may read, and how deeply; beyond the limits a field has no value. Fields that
// read other fields could otherwise double the work with each step, or overflow the stack.
class CFieldQuestion
{
public:
    CFieldQuestion() { t_count = t_depth++ == 0 ? 0 : t_count + 1; }
    ~CFieldQuestion() { --t_depth; }
    Q_DISABLE_COPY(CFieldQuestion)

    bool IsAllowed() const { return t_depth <= MaxDepth && t_count < MaxCount; }

private:
    static constexpr int MaxDepth = 16;
    static constexpr int MaxCount = 2000;
    static inline thread_local int t_depth = 0;
    static inline thread_local int t_count = 0;
};

} // namespace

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
    const CFieldQuestion question;
    const CPrintTextField* const field = question.IsAllowed() ? GetIdleField() : nullptr;
    const QScopedValueRollback asking(m_isAsking, true);
    return field ? field->GetType() : ExpressionType::None;
}

bool CPrintExpressionField::Evaluate(const CTypedValuePtr& target)
{
    const CFieldQuestion question;
    CPrintTextField* const field = question.IsAllowed() ? GetIdleField() : nullptr;
    const QScopedValueRollback asking(m_isAsking, true);
    return field && field->GetValue(target);
}
