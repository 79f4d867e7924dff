#include "report/objects/shapes/CPrintCircle.h"

#include "paint/painter/QmPainter.h"
#include "report/definitions/expressions/CDefinitionSource.h"
#include "report/objects/attributes/CPrintAttributes.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/base/CPrintFormatRequest.h"
#include "report/output/pages/CPrintPageItem.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double FullTurn = 360;

// Qt counts angles in sixteenths of a degree.
int ToSixteenths(double degrees)
{
    return std::isfinite(degrees) ? static_cast<int>(degrees * 16) : 0;
}

} // namespace

void CPrintCircle::SetAngles(double from, double to)
{
    m_fromAngle = from;
    m_toAngle = to;
}

std::unique_ptr<CPrintRenderData> CPrintCircle::CreateRenderData(CPrintFormatRequest& request)
{
    auto data = std::make_unique<CPrintRenderDataCircle>();
    data->Init(*this, request);
    data->fromAngle = m_fromAngle;
    data->toAngle = m_toAngle;
    if (m_radius.IsGiven())
        data->rect.setSize(CMeasurePair{m_radius, m_radius}.ToDeviceSize(request.context, MeasureUnit::Pixels) * 2);
    return data;
}

void CPrintCircle::Paint(CPrintOutput& output, const CPrintPageItem* item)
{
    if (!output.painter || output.IsMeasuring())
        return;
    QmPainter& painter = *output.painter;
    const CFrameElement& frame =
        GetAttributes().GetFrame(CDefinitionSource(GetDocumentContext(), this, GetLineNumber()));
    const CBrushElement* fill = frame.GetBrush();
    const CSelectBrushGuard brush(painter, fill ? fill->MakeQBrush() : QBrush());
    CSelectPenGuard pen(painter);
    if (frame.flags & CFrameElement::Uniform) {
        const CFrameLine& line = frame.lines[CFrameElement::Left];
        pen.Select(line && line.brush.color != NoColor ? frame.MakeLinePen(output) : QPen(Qt::NoPen));
    }

    const auto* data = item ? static_cast<const CPrintRenderDataCircle*>(item->GetRenderData()) : nullptr;
    const QRect rect = GetPrintRect(output, data);
    const double from = data ? data->fromAngle : m_fromAngle;
    const double to = data ? data->toAngle : m_toAngle;
    const int start = ToSixteenths(std::fmod(from, FullTurn));
    const int span = ToSixteenths(std::clamp(from - to, -FullTurn, FullTurn));
    if (from == 0 && to == FullTurn)
        painter.drawEllipse(rect);
    else if (fill)
        painter.drawPie(rect, start, span);
    else
        painter.drawArc(rect, start, span);
}
