#pragma once

#include "report/definitions/items/CCollection.h"

#include <limits>

// A block whose children flow below each other, in one column or in several.
class CPrintDocumentFile::CItemBlock : public CCollection
{
public:
    CItemBlock();

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    int columns = 1;
    int columnsLine = -1;
    CDimensionalText spaceBetweenColumns;
    int spaceLine = -1;
    CPrintAttributes betweenBorder;
    unsigned maxPages = std::numeric_limits<unsigned>::max();
};
