#include "report/objects/pages/CPageSetup.h"

#include "paint/painter/QmPainter.h"
#include "paint/printer/CQPrinter.h"
#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/pages/CPrintPage.h"
#include "report/output/run/CPrintObjects.h"
#include "report/output/run/CRunDocuments.h"

bool CPageSetup::CanApply(const CPrintOutput* output)
{
    return !output || (output->GetPrinter() && output->area);
}

void CPageSetup::ApplyOrientation(CPrintOutput& output) const
{
    QPrinter* printer = output.GetPrinter();
    if (m_orientation != Orientation::NotGiven && printer && !output.IsMeasuring())
        printer->setPageOrientation(
            m_orientation == Orientation::Landscape ? QPageLayout::Landscape : QPageLayout::Portrait);
}

void CPageSetup::ApplyToPrinter(CPrintOutput& output)
{
    if (m_orientation != Orientation::NotGiven && !output.IsMeasuring())
        UpdatePageRect(output);
}

void CPageSetup::UpdatePageRect(CPrintOutput& output)
{
    if (!CanApply(&output))
        return;
    output.area->freeRect = CQPrinter::GetPaintRectPixels(*output.GetPrinter());
    if (output.area->root)
        output.area->root->ApplyMarginsToFreeRect(output);
}

bool CPageSetup::Format(CPrintFormatRequest& request)
{
    CPrintPage* page = request.page;
    if (!page)
        return false;
    CPrintOutput& output = *request.context;
    if (page->GetItemCount() == 0) {
        auto data = std::make_unique<CPrintPageSetupRenderData>();
        data->newDocument = request.HasFlag(CPrintFormatRequest::AreaUsedUp);
        request.SetFlag(CPrintFormatRequest::AreaUsedUp, false);
        page->AddItem(this, std::move(data));
    } else if (page->GetItemCount() == 1 && page->GetPageSetupItem()) {
        page->GetPageSetupItem()->SetObject(this);
    } else {
        return false;
    }
    ApplyOrientation(output);
    ApplyToPrinter(output);
    if (const QPrinter* printer = output.GetPrinter())
        page->SetPageRect(CQPrinter::GetPaintRectPixels(*printer));
    return false;
}

std::unique_ptr<CPrintRenderData> CPageSetup::CreateRenderData(CPrintFormatRequest&)
{
    return std::make_unique<CPrintPageSetupRenderData>();
}

bool CPageSetup::IsNewDocumentName(const QString& name)
{
    const CPrintObjects* root = GetPrintObjects();
    return root && !name.isEmpty() && name != root->GetCurrentDocumentName();
}

bool CPageSetup::StartsNewDocument(const CPrintPageItem& item, const CPrintOutput& output)
{
    const auto* data = static_cast<const CPrintPageSetupRenderData*>(item.GetRenderData());
    return data && output.area && output.area->documents && IsNewDocumentName(data->documentName);
}

void CPageSetup::PreparePage(CPrintOutput& output, const CPrintPageItem& item)
{
    if (!output.painter || output.IsMeasuring())
        return;
    const bool isNewDocument = StartsNewDocument(item, output);
    // The former document is printed in the orientation that the printer has when it ends.
    if (isNewDocument)
        output.area->documents->End();
    // The orientation must be set before the sheet is begun.
    ApplyOrientation(output);
    if (isNewDocument
        && !StartDocument(output, static_cast<const CPrintPageSetupRenderData*>(item.GetRenderData())->documentName))
        return;
    output.painter->StartPage();
    ApplyToPrinter(output);
}

bool CPageSetup::StartDocument(CPrintOutput& output, const QString& name)
{
    GetPrintObjects()->SetCurrentDocumentName(name);
    return output.area->documents->Begin(name);
}

void ApplyDefaultPageSetup(CPrintOutput& output)
{
    ApplyPageSetupOrientation(output, CPageSetup::Orientation::Portrait);
}

void ApplyPageSetupOrientation(CPrintOutput& output, CPageSetup::Orientation orientation)
{
    CPageSetup setup(nullptr);
    setup.SetOrientation(orientation);
    setup.ApplyOrientation(output);
    setup.ApplyToPrinter(output);
}
