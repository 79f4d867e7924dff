#include "report/output/preview/CPrinterPreview.h"

void CPrinterPreview::SetPreviewMode(bool on)
{
    m_isPreviewMode = on;
    if (on && !m_engine)
        m_engine = std::make_unique<CPreviewPaintEngine>(*this);
}
