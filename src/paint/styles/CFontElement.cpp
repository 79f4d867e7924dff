#include "paint/styles/CFontElement.h"

#include "paint/styles/CFontElementPool.h"

#include <QMutex>

#include <cmath>

namespace {

constexpr int FullTurn = 3600;

// The page formatter measures on its thread while the screen is painted.
QMutex cacheMutex;

int NormalizeAngle(int tenths)
{
    return ((tenths % FullTurn) + FullTurn) % FullTurn;
}

// Applies the change of one field to the target, unless the target had a value of its own that differs from `from`.
template<class Record, class Value>
void Follow(Record& target, const Record& from, const Record& to, Value Record::*field)
{
    if (target.*field == from.*field)
        target.*field = to.*field;
}

template<class Record, class... Fields>
void FollowAll(Record& target, const Record& from, const Record& to, Fields... fields)
{
    (Follow(target, from, to, fields), ...);
}

void FollowFont(CLogFont& target, const CLogFont& from, const CLogFont& to)
{
    FollowAll(target, from, to, &CLogFont::height, &CLogFont::width, &CLogFont::escapement, &CLogFont::orientation,
        &CLogFont::weight);
    FollowAll(target, from, to, &CLogFont::italic, &CLogFont::underline, &CLogFont::strikeOut);
    FollowAll(target, from, to, &CLogFont::charSet, &CLogFont::outPrecision, &CLogFont::clipPrecision,
        &CLogFont::quality, &CLogFont::pitchAndFamily);
    FollowAll(target, from, to, &CLogFont::faceName);
}

CFontPtr BuildFont(CLogFont record, int zoom)
{
    ApplyLogFontDefaults(record);
    record.height = static_cast<int>(qint64(record.height) * zoom / 100);
    auto font = std::make_shared<CFontWithAngle>();
    LogFontToQFont(*font, record);
    return font;
}

} // namespace

CLogicalDpi::CLogicalDpi(const CMetricsContext* context)
{
    const QPaintDevice* device = context ? context->GetMeasuringDevice() : nullptr;
    if (!device)
        return;
    x = device->logicalDpiX();
    y = device->logicalDpiY();
}

CFontElement::CFontElement()
{
    m_font.clipPrecision = 16;
}

CFontElement::CFontElement(const CLogFont* font, const CBrushElement* brush) : CFontElement()
{
    SetLogFont(font);
    SetBrush(brush);
}

CFontElement::CFontElement(const CFontElement& other)
    : CReferenceObject(other), m_font(other.m_font), m_brush(other.m_brush), m_textColor(other.m_textColor),
      m_flags(other.m_flags), m_frame(other.m_frame)
{
}

void CFontElement::Assign(const CFontElement& other)
{
    if (&other == this)
        return;
    DropFonts();
    m_qBrush.reset();
    m_flags = other.m_flags;
    m_font = other.m_font;
    m_brush = other.m_brush;
    m_textColor = other.m_textColor;
    m_frame = other.m_frame;
    m_sources = other.m_sources;
    m_followed = other.m_followed;
}

CFontElement::~CFontElement()
{
    if (m_pool)
        m_pool->Remove(this);
}

const CLogFont* CFontElement::GetLogFont() const
{
    const CFontElement& holder = Holder(Font);
    return holder.m_flags & FontPart ? &holder.m_font : nullptr;
}

const CBrushElement* CFontElement::GetBrushElement() const
{
    const CFontElement& holder = Holder(Brush);
    return holder.m_flags & BrushPart ? &holder.m_brush : nullptr;
}

void CFontElement::DropFonts()
{
    const QMutexLocker lock(&cacheMutex);
    m_caches = {};
}

template<class Change> void CFontElement::ForFollowers(Part part, const CFontElement& holder, Change change)
{
    if (!holder.m_pool)
        return;
    for (CFontElement* element : holder.m_pool->GetElements()) {
        if (element != this && element->m_followed[part].get() == this)
            change(*element);
    }
}

void CFontElement::SetLogFont(const CLogFont* font)
{
    CFontElement& holder = Holder(Font);
    if (!font) {
        holder.m_flags &= ~FontPart;
        holder.DropFonts();
        return;
    }
    CLogFont record = *font;
    record.escapement = NormalizeAngle(record.escapement);
    record.orientation = NormalizeAngle(record.orientation);

    ForFollowers(Font, holder, [&](CFontElement& follower) {
        CLogFont own = follower.Holder(Font).m_font;
        FollowFont(own, holder.m_font, record);
        follower.SetLogFont(&own);
    });
    holder.m_flags |= FontPart;
    holder.m_font = record;
    holder.DropFonts();
}

void CFontElement::SetLogFontDecipoints(CLogFont font)
{
    font.height *= 10;
    SetLogFont(&font);
}

void CFontElement::SetBrush(const CBrushElement* brush)
{
    CFontElement& holder = Holder(Brush);
    if (!brush) {
        holder.m_flags &= ~BrushPart;
        holder.m_qBrush.reset();
        return;
    }
    const CBrushElement fill = *brush;
    ForFollowers(Brush, holder, [&](CFontElement& follower) {
        CBrushElement own = follower.Holder(Brush).m_brush;
        FollowAll<CLogBrush>(own, holder.m_brush, fill, &CLogBrush::style, &CLogBrush::color, &CLogBrush::hatch);
        follower.SetBrush(&own);
    });
    holder.m_flags |= BrushPart;
    holder.m_brush = fill;
    holder.m_qBrush.reset();
}

void CFontElement::SetTextColor(QRgb color)
{
    CFontElement& holder = Holder(TextColor);
    ForFollowers(TextColor, holder, [&](CFontElement& follower) {
        if (follower.GetTextColor() == holder.m_textColor)
            follower.SetTextColor(color);
    });
    holder.m_textColor = color;
}

void CFontElement::SetInheritSources(const CFontElementPtr& source, int parts, bool shared)
{
    const CFontElementPtr other = source.get() == this ? CFontElementPtr() : source;
    for (int part = 0; part < 4; ++part) {
        if (parts & 1 << part)
            (shared ? m_sources : m_followed)[part] = other;
    }
}

void CFontElement::CopyStyleFrom(const CFontElement& other)
{
    SetBrush(other.GetBrushElement());
    SetLogFont(other.GetLogFont());
    SetTextColor(other.GetTextColor());
    GetFrame() = CFrameElement(other.GetFrame());
}

void CFontElement::Reset()
{
    SetBrush(nullptr);
    m_font = {};
    m_textColor = NoColor;
    m_flags = 0;
    m_frame.Reset();
    if (m_expressions)
        m_expressions->Reset();
    DropFonts();
}

bool CFontElement::IsEqual(const CFontElement& other) const
{
    constexpr int Compared = FontPart | BrushPart;
    return (m_flags & Compared) == (other.m_flags & Compared) && (!(m_flags & FontPart) || m_font == other.m_font)
           && (!(m_flags & BrushPart) || m_brush == other.m_brush);
}

CFontPtr CFontElement::GetFont(const QmPainter* painter, int zoom) const
{
    return GetFont(CMetricsContext(painter), zoom);
}

CFontPtr CFontElement::GetFont(const CMetricsContext& context, int zoom) const
{
    const CFontElement& holder = Holder(Font);
    if (!(holder.m_flags & FontPart))
        return nullptr;
    const bool isPrinting = context.IsPrinting();
    const CLogicalDpi dpi(&context);
    // This must come before the lock: the pool's first use makes an element, which takes the same lock.
    if (zoom == CurrentZoom)
        zoom = CFontElementPool::Global().GetZoom(isPrinting);

    const QMutexLocker lock(&cacheMutex);
    Cache& cache = holder.m_caches[isPrinting];
    if (!cache.font || (isPrinting && cache.dpi != dpi))
        cache = {BuildFont(holder.m_font, zoom), dpi};
    return cache.font;
}

void CFontElement::CreateFont(const CMetricsContext& context, int zoom) const
{
    {
        const QMutexLocker lock(&cacheMutex);
        Holder(Font).m_caches[context.IsPrinting()] = {};
    }
    GetFont(context, zoom);
}

QBrush CFontElement::GetQBrush() const
{
    const CFontElement& holder = Holder(Brush);
    if (!(holder.m_flags & BrushPart))
        return {};
    const QMutexLocker lock(&cacheMutex);
    if (!holder.m_qBrush)
        holder.m_qBrush = holder.m_brush.MakeQBrush();
    return *holder.m_qBrush;
}

int CFontElement::GetLineHeight(const CMetricsContext& context) const
{
    const CFontPtr font = GetFont(context);
    if (!font)
        return GetLineSpacing(context.MakeFontMetrics());
    const CFontElement& holder = Holder(Font);
    const bool isPrinting = context.IsPrinting();
    {
        const QMutexLocker lock(&cacheMutex);
        if (holder.m_caches[isPrinting].lineHeight >= 0)
            return holder.m_caches[isPrinting].lineHeight;
    }
    const int height = GetLineSpacing(QFontMetrics(*font, context.GetMeasuringDevice()));
    const QMutexLocker lock(&cacheMutex);
    return holder.m_caches[isPrinting].lineHeight = height;
}

void CFontElement::ResetCache(bool printer)
{
    const QMutexLocker lock(&cacheMutex);
    Holder(Font).m_caches[printer] = {};
    Holder(Brush).m_qBrush.reset();
}

namespace {

// Picks the larger of two values, and remembers whether the first or the second side has ever won.
struct LargerOf
{
    bool hasFirst = false;
    bool hasSecond = false;

    template<class Value> Value operator()(const Value& first, const Value& second)
    {
        if (first == second)
            return first;
        (first < second ? hasSecond : hasFirst) = true;
        return first < second ? second : first;
    }
};

CLogFont LargerFont(const CLogFont& a, const CLogFont& b, LargerOf& all)
{
    LargerOf larger;
    CLogFont font;
    for (const auto field :
        {&CLogFont::height, &CLogFont::width, &CLogFont::escapement, &CLogFont::orientation, &CLogFont::weight})
        font.*field = larger(a.*field, b.*field);
    for (const auto field : {&CLogFont::italic, &CLogFont::underline, &CLogFont::strikeOut})
        font.*field = larger(a.*field, b.*field);
    for (const auto field : {&CLogFont::charSet, &CLogFont::outPrecision, &CLogFont::clipPrecision, &CLogFont::quality,
             &CLogFont::pitchAndFamily})
        font.*field = larger(a.*field, b.*field);
    font.faceName = larger.hasSecond && !larger.hasFirst ? b.faceName : a.faceName;
    all.hasFirst |= larger.hasFirst;
    all.hasSecond |= larger.hasSecond;
    return font;
}

} // namespace

CFontElementPtr CombineFontElements(const CFontElementPtr& a, const CFontElementPtr& b)
{
    if (!b || a == b)
        return a;
    if (!a)
        return b;

    LargerOf larger;
    const auto fontOf = [](const CFontElement& element) {
        return element.GetLogFont() ? *element.GetLogFont() : CLogFont();
    };
    const auto brushOf = [](const CFontElement& element) {
        return element.GetBrushElement() ? *element.GetBrushElement() : CBrushElement();
    };
    const CLogFont font = LargerFont(fontOf(*a), fontOf(*b), larger);

    CBrushElement brush = brushOf(*a);
    const CBrushElement otherBrush = brushOf(*b);
    brush.style = larger(brush.style, otherBrush.style);
    // Colours are compared as stored (0x00BBGGRR) and signed, so that NoColor loses against every colour.
    brush.color =
        ColorRefToArgb(quint32(larger(int(ArgbToColorRef(brush.color)), int(ArgbToColorRef(otherBrush.color)))));
    brush.hatch = larger(brush.hatch, otherBrush.hatch);
    const QRgb color = larger(a->GetTextColor(), b->GetTextColor());

    CFrameElement frame = a->GetFrame();
    frame.MergeLines(b->GetFrame());
    larger.hasSecond |= frame != a->GetFrame();
    larger.hasFirst |= frame != b->GetFrame();

    if (!larger.hasSecond)
        return a;
    if (!larger.hasFirst)
        return b;
    CFontElement combined;
    if (a->GetLogFont() || b->GetLogFont())
        combined.SetLogFont(&font);
    if (a->GetBrushElement() || b->GetBrushElement())
        combined.SetBrush(&brush);
    combined.SetTextColor(color);
    combined.GetFrame() = frame;
    return CFontElementPool::Share(combined);
}

namespace {

Qt::Alignment PickAlignment(DrawTextFlags flags, DrawTextFlag first, Qt::Alignment ifFirst, DrawTextFlag second,
    Qt::Alignment ifSecond, Qt::Alignment otherwise)
{
    return flags & first ? ifFirst : flags & second ? ifSecond : otherwise;
}

Qt::Alignment GetAlignment(DrawTextFlags flags, bool isUpright)
{
    using Flag = DrawTextFlag;
    if (isUpright) {
        return PickAlignment(flags, Flag::Right, Qt::AlignRight, Flag::Center, Qt::AlignHCenter, Qt::AlignLeft)
               | PickAlignment(flags, Flag::Bottom, Qt::AlignBottom, Flag::VCenter, Qt::AlignVCenter, Qt::AlignTop);
    }
    // The text is turned on its side, so the horizontal and vertical alignments change places.
    return PickAlignment(flags, Flag::Right, Qt::AlignBottom, Flag::Center, Qt::AlignVCenter, Qt::AlignTop)
           | PickAlignment(flags, Flag::Bottom, Qt::AlignLeft, Flag::VCenter, Qt::AlignCenter, Qt::AlignRight);
}

} // namespace

void DrawClippedText(QmPainter& painter, const QString& text, const QRect& rect, const CFontElement& element,
    DrawTextFlags flags)
{
    const CLogFont* font = element.GetLogFont();
    const double angle = font ? font->orientation / 10.0 : 0;
    const bool isUpright = std::fmod(angle + 45, 180) < 90;
    const QPoint center((rect.width() + 2 * rect.left()) / 2, (rect.height() + 2 * rect.top()) / 2);
    const QRect box = isUpright ? rect
                                : QRect(center.x() + center.y() - rect.top() - rect.height(),
                                    center.y() - center.x() + rect.left(), rect.height(), rect.width());
    const bool isSingleLine = flags & DrawTextFlag::SingleLine && !(flags & DrawTextFlag::WordBreak);

    painter.SaveDC();
    painter.translate(center);
    painter.rotate(-angle);
    painter.translate(-center);
    const Qt::Alignment alignment = GetAlignment(flags, isUpright) | Qt::AlignAbsolute;
    painter.drawText(box, int(alignment) | (isSingleLine ? Qt::TextSingleLine : Qt::TextWordWrap), text);
    painter.RestoreDC();
}
