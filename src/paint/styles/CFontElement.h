#pragma once

#include "base/core/CReferenceObject.h"
#include "paint/measures/CMetricsContext.h"
#include "paint/painter/QmPainter.h"
#include "paint/styles/CFrameElement.h"
#include "paint/styles/CLogFont.h"
#include "paint/styles/CPrintFontSpec.h"

#include <array>
#include <memory>

class CFontElement;
class CFontElementPool;

using CFontElementPtr = CReferencePtr<CFontElement>;
// Keeps the font alive while another thread drops the caches.
using CFontPtr = std::shared_ptr<const CFontWithAngle>;

// The logical resolution of a device; {0, 0} when none is known.
struct CLogicalDpi
{
    int x = 0;
    int y = 0;

    CLogicalDpi() = default;
    explicit CLogicalDpi(const CMetricsContext* context);

    friend bool operator==(const CLogicalDpi& a, const CLogicalDpi& b) { return a.x == b.x && a.y == b.y; }
    friend bool operator!=(const CLogicalDpi& a, const CLogicalDpi& b) { return !(a == b); }
};

// The look of texts that cells, headers and print objects share: font, fill, colour and
// frame. Each of the four parts can be read through another element (its source), or be an
// own copy that follows another element's changes. The Qt fonts are made on first use, apart
// for screen and printer.
//
// Parts are changed on the GUI thread, while no report is laid out. Fonts and line heights
// may be asked for on any thread.
class CFontElement : public CReferenceObject
{
public:
    enum Part { Font, Brush, Frame, TextColor };
    enum PartFlag { FontPart = 1, BrushPart = 2, FramePart = 4, TextColorPart = 8 };
    // The zoom that fonts of the device's kind have now.
    static constexpr int CurrentZoom = 0x7fffffff;

    CFontElement();
    CFontElement(const CLogFont* font, const CBrushElement* brush);
    // The parts as they are here, without sources, followers, caches and pool.
    CFontElement(const CFontElement& other);
    // Also the sources and what is followed.
    void Assign(const CFontElement& other);
    CFontElement& operator=(const CFontElement&) = delete;
    ~CFontElement() override;

    // Null when not set.
    const CLogFont* GetLogFont() const;
    const CBrushElement* GetBrushElement() const;
    QRgb GetTextColor() const { return Holder(TextColor).m_textColor; }
    const CFrameElement& GetFrame() const { return Holder(Frame).m_frame; }
    CFrameElement& GetFrame() { return const_cast<CFrameElement&>(std::as_const(*this).GetFrame()); }

    // These reach every element that follows this one, field by field where it had the same.
    // Null clears.
    void SetLogFont(const CLogFont* font);
    void SetBrush(const CBrushElement* brush);
    void ClearBrush() { SetBrush(nullptr); }
    void SetTextColor(QRgb color);
    // Takes the colour as 0x00BBGGRR.
    void SetTextColorFromWindows(quint32 colorRef) { SetTextColor(ColorRefToArgb(colorRef)); }
    // Takes a record whose height is in whole points, and stores it in tenths.
    void SetLogFontDecipoints(CLogFont font);
    // Empties this element's own record. It still counts as set, and the fonts that were built stay.
    void ClearLogFont() { m_font = {}; }

    // Parts (PartFlag) come from the source: read through it (shared), or copies that follow
    // its changes. The element itself as its source gives the own part back.
    void SetInheritSources(const CFontElementPtr& source, int parts, bool shared);
    const CFontElementPtr& GetSource(Part part) const { return m_sources[part]; }

    void SetExpressions(const CPrintFontSpec& spec) { m_expressions = spec.Clone(); }
    void DeleteExpressions() { m_expressions.reset(); }
    const CPrintFontSpec* GetExpressions() const { return m_expressions.get(); }

    void CopyStyleFrom(const CFontElement& other);
    void Reset();
    bool IsEqual(const CFontElement& other) const;

    // For the painter's device; null without a font.
    CFontPtr GetFont(const QmPainter* painter, int zoom = CurrentZoom) const;
    CFontPtr GetFont(const CMetricsContext& context, int zoom = CurrentZoom) const;
    // Builds the font of the context's kind anew.
    void CreateFont(const CMetricsContext& context, int zoom = CurrentZoom) const;
    // Made on first use; fills nothing without a brush.
    QBrush GetQBrush() const;
    // In pixels.
    int GetLineHeight(const CMetricsContext& context) const;
    int GetLineHeightForPainter(const QmPainter* painter) const { return GetLineHeight(CMetricsContext(painter)); }
    void ResetCache(bool printer);

private:
    friend class CFontElementPool;

    // What is built for one kind of device.
    struct Cache
    {
        CFontPtr font;
        CLogicalDpi dpi;
        int lineHeight = -1;
    };

    // The element whose part counts: the source, else this one.
    const CFontElement& Holder(Part part) const { return m_sources[part] ? *m_sources[part] : *this; }
    CFontElement& Holder(Part part) { return m_sources[part] ? *m_sources[part] : *this; }
    template<class Change> void ForFollowers(Part part, const CFontElement& holder, Change change);
    void DropFonts();

    CLogFont m_font;
    CBrushElement m_brush;
    QRgb m_textColor = NoColor;
    int m_flags = 0;
    CFrameElement m_frame;
    std::unique_ptr<CPrintFontSpec> m_expressions;
    std::array<CFontElementPtr, 4> m_sources;
    std::array<CFontElementPtr, 4> m_followed;
    CFontElementPool* m_pool = nullptr;

    // Screen and printer.
    mutable std::array<Cache, 2> m_caches;
    mutable std::optional<QBrush> m_qBrush;
};

// Attribute by attribute the larger value. One of the two when everything comes from it,
// else a new element of the pool.
CFontElementPtr CombineFontElements(const CFontElementPtr& a, const CFontElementPtr& b);

// Draws the text in the rectangle, turned about its centre by the orientation of the
// element's font. The painter's font and pen are used as they are.
void DrawClippedText(QmPainter& painter, const QString& text, const QRect& rect, const CFontElement& element, DrawTextFlags flags);
