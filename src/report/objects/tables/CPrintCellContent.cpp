#include "report/objects/tables/CPrintCellContent.h"

#include "report/objects/base/CPrintOutput.h"
#include "report/output/pages/CPrintPage.h"

CMetricsContext CPrintCellRequest::MakeMetrics(const CFontElement& element) const
{
    CMetricsContext result = metrics;
    if (const CFontPtr font = element.GetFont(output.painter))
        result.SetFont(*font);
    return result;
}

bool CPrintCellContent::IsBlank() const
{
    return page ? page->GetItems().empty() : value.text.isEmpty();
}

void CPrintCellContent::MakeBlank()
{
    value.SetCallback({});
    value.AssignText({});
    page.reset();
    extent = {0, 0};
}
