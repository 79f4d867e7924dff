#pragma once

#include "report/definitions/items/CCollection.h"

#include <limits>

class CPrintRepeat;

// The kind Repeat, which prints its children once for each item of some data. A document that has data derives from
// this item to create its own subclass of CPrintRepeat.
class CPrintDocumentFile::CRepeat : public CCollection
{
public:
    enum Flag : unsigned {
        CalculateOnly = 0x01,
        EmailFileAsBody = 0x02,
        EmailHtmlBody = 0x04,
        EmailFileAsPdf = 0x10,
        StartNewDocument = 0x20,
        NoAutoRedirect = 0x40,
        EmailShowDialog = 0x88,
    };

    CRepeat();

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;

    unsigned flags = 0;
    unsigned partCount = 0;
    unsigned maxPages = std::numeric_limits<unsigned>::max();
    float maxZoomX = std::numeric_limits<float>::max();
    float maxZoomY = std::numeric_limits<float>::max();
    CDimensionalText columnWidth;
    int columnWidthLine = -1;
    CPropertyText order;
    CPropertyText runOverArrayIndices;
    QCString progressInfo;

    CPropertyText filename;
    CPropertyText emailFrom;
    CPropertyText emailTo;
    CPropertyText emailCc;
    CPropertyText emailBcc;
    CPropertyText emailSubject;
    CPropertyText emailBody;
    int mailProgram = -1;

private:
    void ConfigureOutput(CPrintRepeat& repeat, CPrintDocumentFile& document) const;
};
