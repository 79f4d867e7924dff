#include "report/output/pages/CActOnPageItem.h"

#include "report/output/pages/CPrintPageItem.h"

void CCalculateTooltip::Visit(const CPrintPageItem& item)
{
    const QPoint point = m_point - offset;
    if (!item.IsPrintable() || !item.Contains(point))
        return;
    if (!m_text.isEmpty())
        m_text += '\n';
    m_text += item.GetTooltipText(point);
    item.Accept(*this);
}
