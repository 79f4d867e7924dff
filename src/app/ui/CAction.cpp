#include "app/ui/CAction.h"

#include <QTimer>

void CAction::SetChecked(bool checked)
{
    if (checked && m_group && *m_group != this) {
        if (*m_group)
            (*m_group)->SetChecked(false);
        *m_group = this;
    }
    Set(m_isChecked, checked, &CAction::CheckedChanged);
}

void CAction::Trigger()
{
    QTimer::singleShot(0, this, [this] {
        if (m_isCheckable)
            SetChecked(true);
        Q_EMIT triggered();
    });
}
