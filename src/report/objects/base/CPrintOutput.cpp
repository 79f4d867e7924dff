#include "report/objects/base/CPrintOutput.h"

#include "paint/painter/QmPainter.h"
#include "report/objects/repeat/CPrintOutputFile.h"
#include "report/output/pages/CPrintLayoutArea.h"

#include <QPrinter>

CPrintOutput::CPrintOutput() = default;
CPrintOutput::CPrintOutput(const CPrintOutput& other) = default;
CPrintOutput& CPrintOutput::operator=(const CPrintOutput& other) = default;
CPrintOutput::~CPrintOutput() = default;

QPrinter* CPrintOutput::GetPrinter() const
{
    if (printer || !painter)
        return printer;
    return dynamic_cast<QPrinter*>(painter->GetOutputDevice());
}

QPaintDevice* CPrintOutput::GetDevice() const
{
    if (device)
        return device;
    return painter && painter->IsPrinting() ? painter->GetOutputDevice() : printer;
}

QRect CPrintOutput::GetFreeRect() const
{
    return area ? area->freeRect : QRect();
}

bool CPrintOutput::IsAreaFull() const
{
    return !area || area->IsFull();
}

QRect CPrintOutput::ResolveInArea(const CDimensionalRect& rect) const
{
    return rect.ToDeviceRectInParent(this, MeasureUnit::Pixels, GetFreeRect().size());
}

CPrintAreaScope::CPrintAreaScope(const CPrintOutput& output)
    : m_area(output.area), m_freeRect(output.GetFreeRect()), m_stopFlags(m_area ? m_area->stopFlags : 0)
{
}

void CPrintAreaScope::Restore() const
{
    if (!m_area)
        return;
    m_area->freeRect = m_freeRect;
    m_area->stopFlags = m_stopFlags;
}
