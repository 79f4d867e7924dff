#include "agendareport/fields/CPrintField.h"

namespace Zadeve {

bool CPrintExpressionBase::Evaluate(const CTypedValuePtr& target)
{
    CExpressionTypedRoot* object = nullptr;
    return m_object->EvaluateAs(&object) && object && m_field.read(*object, target);
}

} // namespace Zadeve
