#include "paint/measures/CMetricsContext.h"

#include "paint/measures/CPrintContext.h"
#include "paint/painter/QmPainter.h"

#include <QGuiApplication>
#include <QScreen>

namespace {

int GetScreenDpi(Qt::Orientation direction)
{
    const QScreen* screen = QGuiApplication::primaryScreen();
    if (!screen)
        return 96;
    return static_cast<int>(
        direction == Qt::Horizontal ? screen->logicalDotsPerInchX() : screen->logicalDotsPerInchY());
}

int GetDeviceDpi(const QPaintDevice& device, Qt::Orientation direction)
{
    return direction == Qt::Horizontal ? device.logicalDpiX() : device.logicalDpiY();
}

} // namespace

CMetricsContext::CMetricsContext(const QmPainter* painter) : m_painter(painter)
{
    if (!painter)
        return;
    m_device = painter->device();
    m_font = painter->GetCurrentFont();
}

CMetricsContext::CMetricsContext(QPaintDevice* device, const QFont& font) : m_device(device), m_font(font) {}

CMetricsContext::CMetricsContext(const CPrintContext* context, const QFont& font) : m_font(font)
{
    AssignDevice(context);
}

void CMetricsContext::Init(QPaintDevice* device, const QFont& font)
{
    m_painter = nullptr;
    m_device = device;
    m_font = font;
}

void CMetricsContext::InitFromContext(const CMetricsContext* other, const QFont& font)
{
    Init(nullptr, font);
    CopyDeviceFrom(other);
}

void CMetricsContext::InitFromClientDC(const QmPainter* painter, const QFont& font)
{
    Init(nullptr, font);
    m_painter = painter;
}

void CMetricsContext::SetPainter(const QmPainter* painter)
{
    if (painter == m_painter)
        return;
    Init(nullptr);
    m_painter = painter;
}

void CMetricsContext::SetDevice(QPaintDevice* device)
{
    if (!device)
        return;
    m_device = device;
    m_painter = nullptr;
}

void CMetricsContext::AssignDevice(const CPrintContext* context)
{
    if (!context)
        return;
    if (context->device)
        SetDevice(context->device);
    else if (context->painter && context->painter->IsPrinting())
        SetDevice(context->painter->GetOutputDevice());
    else
        m_painter = context->painter;
}

void CMetricsContext::CopyDeviceFrom(const CMetricsContext* other)
{
    if (!other)
        return;
    m_painter = other->m_painter;
    m_device = other->GetMeasuringDevice();
}

bool CMetricsContext::IsPrinting() const
{
    return m_painter && m_painter->IsPrinting();
}

int CMetricsContext::GetDpi(Qt::Orientation direction) const
{
    const QPaintDevice* device = m_device;
    if (!device && m_painter)
        device = m_painter->device();
    return device ? GetDeviceDpi(*device, direction) : GetScreenDpi(direction);
}

QPaintDevice* CMetricsContext::GetMeasuringDevice() const
{
    QPaintDevice* painted = m_painter ? m_painter->device() : nullptr;
    return painted ? painted : m_device;
}

QFontMetrics CMetricsContext::MakeFontMetrics() const
{
    return {m_font, GetMeasuringDevice()};
}

int GetMetricsDpiX(const CMetricsContext* context)
{
    return context ? context->GetDpi(Qt::Horizontal) : GetScreenDpi(Qt::Horizontal);
}

int GetMetricsDpiY(const CMetricsContext* context)
{
    return context ? context->GetDpi(Qt::Vertical) : GetScreenDpi(Qt::Vertical);
}

int GetLineSpacing(const QFontMetrics& metrics)
{
    return metrics.leading() + metrics.height();
}
