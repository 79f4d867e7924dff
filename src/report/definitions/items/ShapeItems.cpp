#include "report/definitions/items/ShapeItems.h"

#include "base/text/NumberText.h"
#include "report/definitions/values/Keywords.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/objects/shapes/CPrintCircle.h"
#include "report/objects/shapes/CPrintGraphObject.h"

#include <cmath>

namespace {

double ToAngle(const QString& text)
{
    const double degrees = ParseDoubleText(text.trimmed());
    return std::isfinite(degrees) ? degrees : 0;
}

} // namespace

CPrintDocumentFile::CGraph::CGraph()
    : CItem(GraphType), arrowLength(60, MeasureUnit::TenthMillimetres), arrowWidth(30, MeasureUnit::TenthMillimetres)
{
}

void CPrintDocumentFile::CGraph::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    switch (id) {
    case PrintProperty::GraphType: Keywords::GraphTypes().Read(value, shape); break;
    case PrintProperty::ArrowLength: arrowLength.Parse(value.GetWideBuffer(), SourceWhileReading(document)); break;
    case PrintProperty::ArrowWidth: arrowWidth.Parse(value.GetWideBuffer(), SourceWhileReading(document)); break;
    default: CItem::SetProperty(id, value, document);
    }
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CGraph::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintGraphObject>(context.parent);
}

void CPrintDocumentFile::CGraph::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    if (options == 0)
        options = PrintExtent::RepeatIfAny;
    CItem::ConfigureObject(object, document);

    CPrintAttributes& look = object.GetAttributes();
    if (shape != Shape::Rectangle) {
        look.SetFrameFlag(CFrameElement::Uniform, false);
        look.SetFrameFlag(CFrameElement::LineObject, true);
        look.SetFrameFlag(CFrameElement::ArrowAtStart, shape == Shape::ArrowStart);
        look.SetFrameFlag(CFrameElement::ArrowAtEnd, shape == Shape::ArrowEnd);
    }
    look.SetArrowLength(arrowLength.Resolve(SourceFor(object, document)));
    look.SetArrowWidth(arrowWidth.Resolve(SourceFor(object, document)));
}

void CPrintDocumentFile::CCircle::SetProperty(int id, const QCString& value, CPrintDocumentFile& document)
{
    switch (id) {
    case PrintProperty::FromAngle: fromAngle = ToAngle(value); break;
    case PrintProperty::ToAngle: toAngle = ToAngle(value); break;
    case PrintProperty::Radius: radius.Parse(value.GetWideBuffer(), SourceWhileReading(document)); break;
    default: CItem::SetProperty(id, value, document);
    }
}

std::unique_ptr<CPrintObject> CPrintDocumentFile::CCircle::CreatePrintObject(CInstantiateContext& context)
{
    return std::make_unique<CPrintCircle>(context.parent);
}

void CPrintDocumentFile::CCircle::ConfigureObject(CPrintObject& object, CPrintDocumentFile& document)
{
    auto& circle = static_cast<CPrintCircle&>(object);
    circle.SetAngles(fromAngle, toAngle);
    circle.SetRadius(radius.Resolve(SourceFor(object, document)));
    CItem::ConfigureObject(object, document);
}
