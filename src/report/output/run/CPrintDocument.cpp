#include "report/output/run/CPrintDocument.h"

#include "report/output/run/CPrintBaseDocument.h"

CPrintDocument::CPrintDocument(CPrintBaseDocument* owner)
    : m_owner(owner), m_ownerName(owner ? owner->GetName() : QCString())
{
}

CPrintDocument::~CPrintDocument()
{
    if (m_owner)
        m_owner->SetName(m_ownerName);
}

void CPrintDocument::SetName(const QString& name)
{
    m_name = name;
    if (m_owner)
        m_owner->SetName(name);
}
