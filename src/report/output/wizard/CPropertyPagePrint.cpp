#include "report/output/wizard/CPropertyPagePrint.h"

#include <QWizard>

int CPropertyPagePrint::ReachableOrNone(int pageId) const
{
    return pageId > m_pageId && wizard() && wizard()->page(pageId) ? pageId : NoPage;
}
