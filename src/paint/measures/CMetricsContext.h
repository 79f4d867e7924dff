#pragma once

#include <QFont>
#include <QFontMetrics>

class QPaintDevice;
class QmPainter;
struct CPrintContext;

// What lengths are measured against: a device, whose resolution turns pixels into physical lengths, and a font, which
// turns characters into pixels. The device is given directly or through a painter; the context owns neither. Without a
// device the primary screen is measured.
class CMetricsContext
{
public:
    CMetricsContext() = default;
    // Takes the painter with its device and its font. A null painter gives an empty context.
    explicit CMetricsContext(const QmPainter* painter);
    explicit CMetricsContext(QPaintDevice* device, const QFont& font = {});
    // Takes the first that exists of the print context's device, the device that its painter prints on, and its
    // painter.
    explicit CMetricsContext(const CPrintContext* context, const QFont& font = {});

    void Init(QPaintDevice* device, const QFont& font = {});
    // Measures on the device of the other context, with a font of its own.
    void InitFromContext(const CMetricsContext* other, const QFont& font = {});
    // Measures on the painter that a grid has opened on itself.
    void InitFromClientDC(const QmPainter* painter, const QFont& font = {});
    // Changing to another painter forgets the device and the font.
    void SetPainter(const QmPainter* painter);
    // These three do nothing when they are given null.
    void SetDevice(QPaintDevice* device);
    void AssignDevice(const CPrintContext* context);
    void CopyDeviceFrom(const CMetricsContext* other);
    void SetFont(const QFont& font) { m_font = font; }

    const QmPainter* GetPainter() const { return m_painter; }
    const QFont& GetFont() const { return m_font; }
    // True when there is a painter and it prints, so that the printer's fonts and line heights apply.
    bool IsPrinting() const;

    // Returns the logical resolution in dots per inch.
    int GetDpi(Qt::Orientation direction) const;
    // Returns the painter's device, or else the device that was set. Null stands for the screen.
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

// Returns the distance from one base line to the next.
int GetLineSpacing(const QFontMetrics& metrics);
