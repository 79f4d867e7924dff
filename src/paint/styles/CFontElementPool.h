#pragma once

#include "paint/styles/CFontElement.h"

#include <vector>

// Holds the shared font elements, so that a change of zoom or a cache reset reaches all of
// them. They live as long as their pool. GUI thread.
class CFontElementPool
{
public:
    CFontElementPool() = default;
    ~CFontElementPool();
    Q_DISABLE_COPY(CFontElementPool)

    // The pool of the process, made on first use with its default element.
    static CFontElementPool& Global();

    // A registered copy; every call makes one.
    CFontElementPtr AddCopy(const CFontElement& element);
    static CFontElementPtr Share(const CFontElement& element) { return Global().AddCopy(element); }
    int GetCount() const { return static_cast<int>(m_elements.size()); }

    // "Arial", 10 points, unless another one was set.
    const CFontElementPtr& GetDefaultElement() const { return m_default; }
    void SetDefaultElement(const CFontElementPtr& element) { m_default = element; }

    void ResetAllCaches(bool printer);
    // Builds all fonts anew for the context's device, in percent. Nothing when neither zoom
    // nor resolution changed.
    void SetZoom(const CMetricsContext& context, int zoom);

private:
    friend class CFontElement;

    std::vector<CFontElementPtr> m_elements;
    CFontElementPtr m_default;
    CLogicalDpi m_dpi;
    int m_zoom = -1;
};

inline const CFontElementPtr& GetDefaultFontElement() { return CFontElementPool::Global().GetDefaultElement(); }
inline void SetDefaultFontElement(const CFontElementPtr& element) { CFontElementPool::Global().SetDefaultElement(element); }

// The caches of one element, or of all when it is null, of the context's kind.
void ResetFontCaches(const CMetricsContext& context, const CFontElementPtr& element);
