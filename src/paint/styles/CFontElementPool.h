#pragma once

#include "paint/styles/CFontElement.h"

#include <QMutex>

#include <vector>

// Knows the shared font elements, so that a change of zoom or a cache reset reaches all of them. It owns only its
// default element: any other leaves the pool when nobody holds or follows it any more. The zoom and the default element
// are set on the GUI thread; the thread that lays out pages may read them and reset the caches.
class CFontElementPool
{
public:
    CFontElementPool();
    ~CFontElementPool();
    Q_DISABLE_COPY(CFontElementPool)

    // The pool of the process, made on first use with its default element.
    static CFontElementPool& Global();

    // Adds a copy of the element to the pool. Equal elements are not merged: every call makes a new copy.
    CFontElementPtr AddCopy(const CFontElement& element);
    static CFontElementPtr Share(const CFontElement& element) { return Global().AddCopy(element); }
    int GetCount() const { return static_cast<int>(GetElements().size()); }

    // The default element is Arial at 10 points until another is set.
    const CFontElementPtr& GetDefaultElement() const { return m_default; }
    void SetDefaultElement(const CFontElementPtr& element) { m_default = element; }

    void ResetAllCaches(bool printer);
    // Sets the zoom, in percent, of all screen fonts or all printer fonts, whichever the context measures on. The fonts
    // are rebuilt when the zoom or the device's resolution has changed.
    void SetZoom(const CMetricsContext& context, int zoom);
    int GetZoom(bool printer) const { return m_scales[printer].zoom; }

private:
    friend class CFontElement;

    struct Scale
    {
        CLogicalDpi dpi;
        int zoom = 100;
    };

    std::vector<CFontElement*> GetElements() const;
    void Remove(const CFontElement* element);

    // Guards m_elements, which are in the order in which they were added.
    mutable QMutex m_mutex;
    std::vector<CFontElement*> m_elements;
    CFontElementPtr m_default;
    // Index 0 is for the screen and index 1 for the printer.
    std::array<Scale, 2> m_scales;
};

inline const CFontElementPtr& GetDefaultFontElement()
{
    return CFontElementPool::Global().GetDefaultElement();
}
inline void SetDefaultFontElement(const CFontElementPtr& element)
{
    CFontElementPool::Global().SetDefaultElement(element);
}

// Drops the element's cached screen or printer font, whichever the context measures on. A null element means all
// elements.
void ResetFontCaches(const CMetricsContext& context, const CFontElementPtr& element);
