#include "paint/measures/CPrintContext.h"

#include "paint/painter/QmPainter.h"
#include "paint/printer/CQPrinter.h"

QRect GetPrintClipRect(const CGridDrawArgs& args)
{
    if (!args.rect.isNull())
        return args.rect;
    if (!args.painter)
        return {};
    const QRect clip = args.painter->GetClipBoundingRect();
    const auto* printer = dynamic_cast<const QPrinter*>(args.painter->GetOutputDevice());
    return clip.isEmpty() && printer ? CQPrinter::GetPaintRectPixels(*printer) : clip;
}
