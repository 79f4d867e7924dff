#include "base/xml/CAppSettingsIterator.h"

void CAppSettingsIterator::Attach(const CAppSettingsClass* walked)
{
    m_class = walked;
    Restart();
}

void CAppSettingsIterator::Restart()
{
    if (m_class)
        m_next = m_class->GetProperties().begin();
}

const CAppSettingsProperty* CAppSettingsIterator::Next()
{
    return m_class && m_next != m_class->GetProperties().end() ? &*m_next++ : nullptr;
}

bool CAppSettingsIterator::NextPair(QString& name, QString& value)
{
    const CAppSettingsProperty* const property = Next();
    if (!property)
        return false;
    name = property->name;
    value = property->value;
    return true;
}
