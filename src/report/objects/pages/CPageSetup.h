#pragma once

#include "report/objects/base/CPrintObject.h"
#include "report/objects/base/CPrintRenderData.h"

class CPrintPageSetupRenderData : public CPrintRenderData
{
public:
    // The name of the document that starts on this page, set by a repeat with StartNewDocument; else empty.
    QCString documentName;
    bool newDocument = false;
};

// Paper, orientation and margins of the pages that follow. It is the first item of each page,
// and painting that item begins the page. It has no state.
class CPageSetup : public CPrintObject
{
public:
    enum class Orientation { NotGiven, Portrait, Landscape };
    static constexpr int NoPaperSize = -1;
    static constexpr int DefaultPdfResolution = 600;

    using CPrintObject::CPrintObject;

    Orientation GetOrientation() const { return m_orientation; }
    void SetOrientation(Orientation orientation) { m_orientation = orientation; }
    // The paper size is a QPageSize::PageSizeId, or NoPaperSize.
    int GetPaperSize() const { return m_paperSize; }
    void SetPaperSize(int size) { m_paperSize = size; }
    int GetPdfResolution() const { return m_pdfResolution; }
    void SetPdfResolution(int dotsPerInch) { m_pdfResolution = dotsPerInch; }

    // Both do nothing without an orientation or a printer, or when the output only measures.
    void ApplyOrientation(CPrintOutput& output) const;
    void ApplyToPrinter(CPrintOutput& output);
    // Resets the free area to the whole page inside the report's margins.
    void UpdatePageRect(CPrintOutput& output);
    // True when the output has a printer and an area, and also for a null output.
    static bool CanApply(const CPrintOutput* output);
    bool StartsNewDocument(const CPrintPageItem& item, const CPrintOutput& output);
    bool IsNewDocumentName(const QString& name);

    PrintObjectType GetObjectType() const override { return PrintObjectType::PageSetup; }
    void OnAttached() override {}
    bool Format(CPrintFormatRequest& request) override;
    std::unique_ptr<CPrintRenderData> CreateRenderData(CPrintFormatRequest& request) override;
    void PreparePage(CPrintOutput& output, const CPrintPageItem& item) override;

private:
    // When this fails the painter stays inactive, which the page loop notices and reports.
    bool StartDocument(CPrintOutput& output, const QString& name);

    Orientation m_orientation = Orientation::NotGiven;
    int m_paperSize = NoPaperSize;
    int m_pdfResolution = DefaultPdfResolution;
};

// Sets the printer to portrait, for a report without a page set-up.
void ApplyDefaultPageSetup(CPrintOutput& output);
void ApplyPageSetupOrientation(CPrintOutput& output, CPageSetup::Orientation orientation);
