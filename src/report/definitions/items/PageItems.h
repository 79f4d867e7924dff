#pragma once

#include "report/definitions/items/CItem.h"

// Paper, orientation and margins of the pages that follow.
class CPrintDocumentFile::CPageSetup : public CItem
{
public:
    enum Orientation { Portrait = 1, Landscape = 2 };
    static constexpr int PrintersPaper = -1;

    CPageSetup() : CItem(PageSetupType) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    bool Instantiate(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    Orientation orientation = Portrait;
    int paperSize = PrintersPaper;
    QCString printer;
    int pdfResolution = 600;
};

class CPrintDocumentFile::CPageBreak : public CItemBase
{
public:
    CPageBreak() : CItemBase(PageBreakType) {}

    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
};
