#include "paint/styles/CFontElementPool.h"

#include "base/core/IsGuiThread.h"

#include <algorithm>

CFontElementPool::~CFontElementPool()
{
    for (CFontElement* element : m_elements)
        element->m_pool = nullptr;
}

CFontElementPool& CFontElementPool::Global()
{
    static CFontElementPool pool;
    return pool;
}

CFontElementPool::CFontElementPool()
{
    CLogFont font;
    ApplyLogFontDefaults(font);
    m_default = AddCopy(CFontElement(&font, nullptr));
}

CFontElementPtr CFontElementPool::AddCopy(const CFontElement& element)
{
    const CFontElementPtr copy = new CFontElement(element);
    copy->m_pool = this;
    const QMutexLocker lock(&m_mutex);
    m_elements.push_back(copy.get());
    return copy;
}

std::vector<CFontElement*> CFontElementPool::GetElements() const
{
    const QMutexLocker lock(&m_mutex);
    return m_elements;
}

void CFontElementPool::Remove(const CFontElement* element)
{
    const QMutexLocker lock(&m_mutex);
    m_elements.erase(std::find(m_elements.begin(), m_elements.end(), element));
}

void CFontElementPool::ResetAllCaches(bool printer)
{
    const QMutexLocker lock(&m_mutex);
    for (CFontElement* element : m_elements)
        element->ResetCache(printer);
}

void CFontElementPool::SetZoom(const CMetricsContext& context, int zoom)
{
    Q_ASSERT(IsGuiThread());
    const bool isPrinting = context.IsPrinting();
    const Scale scale{CLogicalDpi(&context), zoom};
    if (m_scales[isPrinting].dpi == scale.dpi && m_scales[isPrinting].zoom == zoom)
        return;
    m_scales[isPrinting] = scale;
    ResetAllCaches(isPrinting);
}

void ResetFontCaches(const CMetricsContext& context, const CFontElementPtr& element)
{
    if (element)
        element->ResetCache(context.IsPrinting());
    else
        CFontElementPool::Global().ResetAllCaches(context.IsPrinting());
}
