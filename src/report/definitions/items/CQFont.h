#pragma once

#include "report/definitions/items/CItemBase.h"
#include "report/objects/attributes/CPrintBrushSpec.h"
#include "report/objects/attributes/CPrintLineSpec.h"

// The kind Font: a font for the texts that follow. It makes no print object, but is added to the document's fonts. Its
// property Name is the typeface; texts refer to it by its FontName.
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
