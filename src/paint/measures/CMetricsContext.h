#pragma once

#include <QFont>
#include <QFontMetrics>

class QPaintDevice;
class QmPainter;
struct CPrintContext;

// What lengths are measured against: a device, whose resolution makes pixels into physical
// lengths, and a font, which makes characters into pixels. It borrows painter and device and
// keeps at most one of them, but for the constructor from a painter. With neither, the
// primary screen is measured.
class CMetricsContext
{
public:
    CMetricsContext() = default;
    // The painter, its device and its font; a null painter gives an empty context.
    explicit CMetricsContext(const QmPainter* painter);
    explicit CMetricsContext(QPaintDevice* device, const QFont& font = {});
    // The context's device, else the device that its painter prints on, else its painter.
    explicit CMetricsContext(const CPrintContext* context, const QFont& font = {});

    void Init(QPaintDevice* device, const QFont& font = {});
    // Measures on the device of the other context, with a font of its own.
    void InitFromContext(const CMetricsContext* other, const QFont& font = {});
    // Measures on the painter that a grid has opened on itself.
    void InitFromClientDC(const QmPainter* painter, const QFont& font = {});
    // Another painter drops device and font; the same one changes nothing.
    void SetPainter(const QmPainter* painter);
    // Null changes nothing.
    void SetDevice(QPaintDevice* device);
    void AssignDevice(const CPrintContext* context);
    void CopyDeviceFrom(const CMetricsContext* other);
    void SetFont(const QFont& font) { m_font = font; }

    const QmPainter* GetPainter() const { return m_painter; }
    const QFont& GetFont() const { return m_font; }
    // The painter prints: fonts and line heights are those of the printer.
    bool IsPrinting() const;

    // Logical dots an inch.
    int GetDpi(Qt::Orientation direction) const;
    // The painter's device, else the own one; null stands for the screen.
    QPaintDevice* GetMeasuringDevice() const;
    QFontMetrics MakeFontMetrics() const;

private:
    const QmPainter* m_painter = nullptr;
    QPaintDevice* m_device = nullptr;
    QFont m_font;
};

// A null context gives the primary screen's resolution.
int GetMetricsDpiX(const CMetricsContext* context);
int GetMetricsDpiY(const CMetricsContext* context);

// Leading and height: the distance of two lines.
int GetLineSpacing(const QFontMetrics& metrics);
