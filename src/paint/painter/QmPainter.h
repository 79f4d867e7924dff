#pragma once

#include "paint/painter/PenAndBrush.h"

#include <QPainter>

class QPrinter;
class QWidget;

// How a text is placed in its rectangle. Cells and print objects store these numbers.
enum class DrawTextFlag : unsigned {
    Center = 1,
    Right = 2,
    VCenter = 4,
    Bottom = 8,
    WordBreak = 0x10,
    SingleLine = 0x20,
    ExpandTabs = 0x40,
    NoClip = 0x100,
    // An ampersand is drawn as it is, instead of underlining the next letter.
    NoPrefix = 0x800,
};
Q_DECLARE_FLAGS(DrawTextFlags, DrawTextFlag)
Q_DECLARE_OPERATORS_FOR_FLAGS(DrawTextFlags)

enum class TextOutOption : unsigned { Opaque = 2, Clipped = 4 };
Q_DECLARE_FLAGS(TextOutOptions, TextOutOption)
Q_DECLARE_OPERATORS_FOR_FLAGS(TextOutOptions)

// The kinds of control that DrawButtonControl can draw.
enum class FrameControl { ScrollPart = 3, Button = 4 };
enum class FrameControlFlag : unsigned {
    CheckBox = 0,
    RadioButton = 4,
    ThreeState = 8,
    PushButton = 0x10,
    // With FrameControl::ScrollPart, this draws the arrow of a combo box.
    ComboBox = 5,
    Inactive = 0x100,
    Pushed = 0x200,
    Checked = 0x400,
    // This flag is accepted but has no effect.
    AdjustRect = 0x2000,
    Flat = 0x4000,
};
Q_DECLARE_FLAGS(FrameControlFlags, FrameControlFlag)
Q_DECLARE_OPERATORS_FOR_FLAGS(FrameControlFlags)

enum class ClipKind { Empty = 1, Region = 3 };

int DrawTextFlagsToQt(DrawTextFlags flags);

// The painter of grids and reports, on a widget, a printer or an image. Without a device it is inactive and can only
// measure text. A painter that was given an output device instead of a widget counts as printing, which decides the
// fonts and measures used with it. It belongs to the thread that made it and owns neither device nor widget.
class QmPainter : public QPainter
{
public:
    QmPainter() = default;
    // Paints on an output device, such as a printer or a PDF file, and so counts as printing.
    explicit QmPainter(QPaintDevice* device);
    // Paints on the screen; a null widget leaves the painter inactive.
    explicit QmPainter(QWidget* widget);
    virtual ~QmPainter() = default;

    QPaintDevice* GetOutputDevice() const { return m_outputDevice; }
    bool IsPrinting() const { return m_outputDevice != nullptr; }
    QWidget* GetOwner() const { return m_owner; }
    void End() { end(); }

    // An inactive painter remembers these for measuring, but doesn't apply them when it begins to paint.
    void SelectPen(const QPen& pen);
    void SelectBrush(const QBrush& brush);
    void SetCurrentFont(const QFont& font);
    QPen GetPen() const { return isActive() ? pen() : m_pen; }
    QBrush GetBrush() const { return isActive() ? brush() : m_brush; }
    QFont GetCurrentFont() const { return isActive() ? font() : m_font; }
    QFontMetrics GetFontMetrics() const;

    void SaveDC() { save(); }
    void RestoreDC() { restore(); }

    // Both return the former colour.
    QRgb SetTextColor(QRgb color);
    QRgb SetBackgroundColor(QRgb color);
    // Takes the colour as 0x00BBGGRR, and returns the former one as ARGB.
    QRgb SetBkColor(quint32 colorRef) { return SetBackgroundColor(ColorRefToArgb(colorRef)); }
    QRgb GetBkColor() const { return background().color().rgba(); }

    // Returns the height that the text covers.
    int DrawText(const QString& text, const QRect& rect, DrawTextFlags flags);
    // Returns the rectangle that DrawText would cover, without drawing.
    QRect CalcTextRect(const QString& text, const QRect& rect, DrawTextFlags flags) const;
    // Returns the size of the text without word wrapping.
    QSize GetTextExtent(const QString& text) const;

    // Draws the text with its top, not its base line, at y.
    void TextOut(int x, int y, const QString& text);
    // Draws the text in a box at (x, y) that has the rectangle's size. With an empty rectangle it acts like TextOut.
    void TextOutInRect(int x, int y, TextOutOptions options, const QRect& rect, const QString& text);
    // Sets the extra pixels that TextOut and TextOutInRect put between words from now on.
    void SetTextSpacing(double perGap) { m_spacing = perGap; }

    // The flags are 0 for left, 2 for right or 6 for centred, plus 8 for bottom. They are only remembered and don't
    // affect drawing. Returns the former flags.
    int SetTextAlignment(int flags);
    int GetTextAlignment() const;

    QRect GetClipBoundingRect() const { return isActive() ? clipRegion().boundingRect() : QRect(); }
    // Writes the bounding rectangle of the clip region. A painter without clipping has an empty one.
    ClipKind GetClipBox(QRect& box) const;
    void FillRect(const QRect& rect, const QBrush& brush) { fillRect(QRectF(rect), brush); }
    void FillRectColor(const QRect& rect, QRgb color) { fillRect(QRectF(rect), QBrush(QColor::fromRgba(color))); }

    // The end of a line becomes the current position, from which LineTo goes on.
    void DrawLine(const QPoint& from, const QPoint& to);
    void DrawLine(const QPointF& from, const QPointF& to);
    void LineTo(const QPoint& to) { DrawLine(m_position, to); }
    void MoveTo(const QPoint& position) { m_position = position; }
    QPoint GetCurrentPosition() const { return m_position; }

    void PolygonF(const QPolygonF& polygon) { drawPolygon(polygon, m_fillRule); }
    // The mode is 1 for odd-even filling and 2 for winding. Returns the former mode.
    int SetPolyFillMode(int mode);
    // The radii are in pixels.
    void RoundRect(const QRect& rect, const QPoint& radii) { drawRoundedRect(rect, radii.x(), radii.y()); }

    // Draws the control in the style of the widget that is painted on. Does nothing when there is no such widget.
    void DrawButtonControl(const QRect& rect, FrameControl type, FrameControlFlags state);

    // Begins a document on the printer. The first StartPage after it does nothing, every
    // later one begins a new page.
    [[nodiscard]] bool StartDocument(QPrinter* printer, const QString& name = {});
    // Begins another document on the printer that the painter holds; false when it holds none.
    [[nodiscard]] bool StartDocument(const QString& name = {});
    void StartPage();
    // Names the job of the printer that the painter holds; does nothing without one.
    void SetDocName(const QString& name);

private:
    QRect MeasureText(const QRect& rect, int qtFlags, const QString& text) const;

    QWidget* m_owner = nullptr;
    QPaintDevice* m_outputDevice = nullptr;
    int m_page = -1;
    QPoint m_position;
    QFont m_font;
    QPen m_pen;
    QBrush m_brush;
    Qt::Alignment m_textAlignment = Qt::AlignLeft | Qt::AlignTop;
    Qt::FillRule m_fillRule = Qt::OddEvenFill;
    double m_spacing = 0;
};

// Puts the painter's pen back at the end of a scope in which others were selected.
class CSelectPenGuard
{
public:
    explicit CSelectPenGuard(QmPainter& painter) : m_painter(painter), m_saved(painter.GetPen()) {}
    CSelectPenGuard(QmPainter& painter, const QPen& pen) : CSelectPenGuard(painter) { Select(pen); }
    ~CSelectPenGuard()
    {
        if (m_selected)
            m_painter.SelectPen(m_saved);
    }
    Q_DISABLE_COPY(CSelectPenGuard)

    void Select(const QPen& pen)
    {
        m_selected = true;
        m_painter.SelectPen(pen);
    }

private:
    QmPainter& m_painter;
    QPen m_saved;
    bool m_selected = false;
};

// Puts the painter's brush back at the end of a scope in which others were selected.
class CSelectBrushGuard
{
public:
    explicit CSelectBrushGuard(QmPainter& painter) : m_painter(painter), m_saved(painter.GetBrush()) {}
    CSelectBrushGuard(QmPainter& painter, const QBrush& brush) : CSelectBrushGuard(painter) { Select(brush); }
    ~CSelectBrushGuard()
    {
        if (m_selected)
            m_painter.SelectBrush(m_saved);
    }
    Q_DISABLE_COPY(CSelectBrushGuard)

    void Select(const QBrush& brush)
    {
        m_selected = true;
        m_painter.SelectBrush(brush);
    }

private:
    QmPainter& m_painter;
    QBrush m_saved;
    bool m_selected = false;
};
