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
// Fonts are shared, so that a font in use stays alive when another thread drops the caches.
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

// The look of a text, shared by cells, headers and print objects. It has four parts: font, fill, frame and text colour.
// A part can be read through another element (its source), or be a copy that follows another element's changes. The Qt
// fonts are made on first use, separately for screen and printer.
//
// Parts are changed on the GUI thread, while no report is laid out. Fonts and line heights
// may be asked for on any thread.
class CFontElement : public CReferenceObject
{
public:
    enum Part { Font, Brush, Frame, TextColor };
    enum PartFlag { FontPart = 1, BrushPart = 2, FramePart = 4, TextColorPart = 8 };
    // As a zoom argument, this stands for the pool's current zoom of the screen or the printer.
    static constexpr int CurrentZoom = 0x7fffffff;

    CFontElement();
    CFontElement(const CLogFont* font, const CBrushElement* brush);
    // Copies the element's own four parts, but not its links to other elements, its caches or its place in the pool.
    CFontElement(const CFontElement& other);
    // Copies the four parts, and also the links to the sources and to the followed elements.
    void Assign(const CFontElement& other);
    CFontElement& operator=(const CFontElement&) = delete;
    ~CFontElement() override;

    // These two return null when the part is not set.
    const CLogFont* GetLogFont() const;
    const CBrushElement* GetBrushElement() const;
    QRgb GetTextColor() const { return Holder(TextColor).m_textColor; }
    const CFrameElement& GetFrame() const { return Holder(Frame).m_frame; }
    CFrameElement& GetFrame() { return const_cast<CFrameElement&>(std::as_const(*this).GetFrame()); }

    // These setters also update each element that follows this one, in those fields where the follower still had the
    // old value. Null clears the part.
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

    // Links the parts (PartFlag bits) to the source. When `shared` they are read through the source; otherwise they
    // stay copies that follow its changes. Passing the element itself removes the link.
    void SetInheritSources(const CFontElementPtr& source, int parts, bool shared);
    const CFontElementPtr& GetSource(Part part) const { return m_sources[part]; }

    void SetExpressions(const CPrintFontSpec& spec) { m_expressions = spec.Clone(); }
    void DeleteExpressions() { m_expressions.reset(); }
    const CPrintFontSpec* GetExpressions() const { return m_expressions.get(); }

    void CopyStyleFrom(const CFontElement& other);
    void Reset();
    bool IsEqual(const CFontElement& other) const;

    // These return the font for the screen or the printer, whichever is painted on, or null when no font is set.
    CFontPtr GetFont(const QmPainter* painter, int zoom = CurrentZoom) const;
    CFontPtr GetFont(const CMetricsContext& context, int zoom = CurrentZoom) const;
    // Rebuilds the cached font of the screen or the printer, whichever the context measures on.
    void CreateFont(const CMetricsContext& context, int zoom = CurrentZoom) const;
    // The brush is made on first use. It fills nothing when no fill is set.
    QBrush GetQBrush() const;
    // The line height is in pixels.
    int GetLineHeight(const CMetricsContext& context) const;
    int GetLineHeightForPainter(const QmPainter* painter) const { return GetLineHeight(CMetricsContext(painter)); }
    void ResetCache(bool printer);

private:
    friend class CFontElementPool;

    // The font as it was built for the screen or for the printer.
    struct Cache
    {
        CFontPtr font;
        CLogicalDpi dpi;
        int lineHeight = -1;
    };

    // Returns the element that holds the part: its source if it has one, or else this element.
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

    // Index 0 is for the screen and index 1 for the printer.
    mutable std::array<Cache, 2> m_caches;
    mutable std::optional<QBrush> m_qBrush;
};

// Combines two looks by taking the larger value of each attribute. Returns a or b when all values come from that
// element, and otherwise a new element of the pool.
CFontElementPtr CombineFontElements(const CFontElementPtr& a, const CFontElementPtr& b);

// Draws the text in the rectangle, turned about its centre by the orientation of the
// element's font. The painter's font and pen are used as they are.
void DrawClippedText(QmPainter& painter, const QString& text, const QRect& rect, const CFontElement& element,
    DrawTextFlags flags);
