#include "report/objects/repeat/CPrintRepeatSlots.h"

#include "report/objects/base/PrintGeometry.h"
#include "report/output/pages/CPrintLayoutArea.h"

#include <algorithm>

CPrintRepeatSlots::CPrintRepeatSlots(CPrintLayoutArea& area, int columnWidth, int tolerance, unsigned rows)
    : m_area(area), m_frame(area.freeRect), m_columnWidth(columnWidth), m_tolerance(tolerance),
      m_rowHeight(rows ? static_cast<int>(std::max(m_frame.height(), 0) / rows) : 0), m_bandTop(m_frame.top()),
      m_bandBottom(m_frame.top())
{
}

void CPrintRepeatSlots::Next()
{
    if (m_columnWidth > 0)
        NextColumn();
    else if (m_rowHeight > 0)
        NextRow();
}

void CPrintRepeatSlots::EndFullColumn()
{
    m_hasFullColumn = true;
    m_area.freeRect.setTop(BottomEdge(m_area.freeRect) - 1);
    m_area.stopFlags = 0;
}

void CPrintRepeatSlots::End()
{
    if (m_columnWidth > 0)
        BeginBand();
}

void CPrintRepeatSlots::NextColumn()
{
    QRect& free = m_area.freeRect;
    if (free.width() + m_tolerance < 2 * m_columnWidth) {
        BeginBand();
        if (m_hasFullColumn)
            m_area.stopFlags = CPrintLayoutArea::BreakRequested;
        return;
    }
    m_bandBottom = std::max(m_bandBottom, free.top());
    free.setLeft(free.left() + m_columnWidth);
    free.setTop(m_bandTop);
}

void CPrintRepeatSlots::BeginBand()
{
    m_bandTop = m_bandBottom = std::max(m_bandBottom, m_area.freeRect.top());
    m_area.freeRect.setLeft(m_frame.left());
    m_area.freeRect.setTop(m_bandTop);
}

void CPrintRepeatSlots::NextRow()
{
    QRect& free = m_area.freeRect;
    free.setLeft(m_frame.left());
    const int used = free.top() - m_frame.top();
    if (used % m_rowHeight == 0)
        return;
    free.setTop(std::min(m_frame.top() + m_rowHeight * (used / m_rowHeight + 1), BottomEdge(free)));
    if (free.height() < m_rowHeight)
        m_area.stopFlags = CPrintLayoutArea::BreakRequested;
}
