#pragma once

#include "report/definitions/items/CItemBase.h"
#include "report/objects/attributes/CPrintBrushSpec.h"
#include "report/objects/attributes/CPrintLineSpec.h"

// A font for the texts that follow. It makes no print object: it joins the document's fonts.
// Its Name is the typeface; texts ask for its FontName.
class CPrintDocumentFile::CQFont : public CItemBase
{
public:
    CQFont() : CItemBase(FontType) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    bool Instantiate(CInstantiateContext& context) override;

    QCString fontName;
    CLogFont font;
    CPrintColorSpec textColor;
    CPrintBrushSpec brush;
    std::optional<CPrintFontLine> underline;
};
