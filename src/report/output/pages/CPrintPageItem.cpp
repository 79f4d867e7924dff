#include "report/output/pages/CPrintPageItem.h"

#include "paint/painter/QmPainter.h"
#include "report/objects/base/CPrintObject.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/CPrintRenderData.h"

namespace {

constexpr QRgb DebugFrameColor = 0xFF6495ED;
constexpr QRgb DebugLabelColor = 0xFFF0FFFF;
constexpr int DebugFrameWidth = 5;

} // namespace

CPrintPageItem::CPrintPageItem(CPrintPage* page, CPrintObject* object, std::unique_ptr<CPrintRenderData> renderData)
    : m_page(page), m_renderData(std::move(renderData)), m_stateStore(object ? object->GetStateStore() : nullptr)
{
    SetObject(object);
}

CPrintPageItem::~CPrintPageItem()
{
    SetObject(nullptr);
}

void CPrintPageItem::SetObject(CPrintObject* object)
{
    if (m_object)
        m_object->RemovePageItemRef(this);
    m_object = object;
    if (m_object)
        m_object->AddPageItemRef(this);
}

void CPrintPageItem::SetRenderData(std::unique_ptr<CPrintRenderData> renderData)
{
    m_renderData = std::move(renderData);
}

bool CPrintPageItem::IsPageSetup() const
{
    return m_object && m_object->GetObjectType() == PrintObjectType::PageSetup;
}

bool CPrintPageItem::Contains(const QPoint& point) const
{
    return m_renderData && m_renderData->HasObject() && m_renderData->GetRect().contains(point);
}

void CPrintPageItem::Accept(CActOnPageItem& visitor) const
{
    if (m_renderData)
        m_renderData->Accept(visitor);
}

QCString CPrintPageItem::GetTooltipText(const QPoint& point) const
{
    if (!m_object || !m_renderData || !m_renderData->HasObject())
        return {};
    const QString name = m_object->GetObjectName().isEmpty() ? m_object->GetKindWord() : m_object->GetObjectName();
    const QString heading = QString::number(m_object->GetLineNumber()) + QLatin1String(": ") + name;
    const QString text = m_renderData->GetTextAt(point);
    return text.isEmpty() ? heading : heading + '\n' + text;
}

void CPrintPageItem::DrawDebugFrame(CPrintOutput& context) const
{
    if (!context.debugMarks || !context.painter || !m_object || !m_renderData || !m_renderData->HasObject())
        return;
    QmPainter& painter = *context.painter;
    const CSelectPenGuard pen(painter, QPen(QColor::fromRgba(DebugFrameColor), DebugFrameWidth));
    const CSelectBrushGuard brush(painter, Qt::NoBrush);
    const QRect rect = m_object->GetPrintRect(context, m_renderData.get());
    painter.drawRect(rect);

    const QString line = QString::number(m_object->GetLineNumber());
    painter.FillRectColor({rect.topLeft(), painter.GetTextExtent(line)}, DebugLabelColor);
    painter.TextOut(rect.left(), rect.top(), line);
}
