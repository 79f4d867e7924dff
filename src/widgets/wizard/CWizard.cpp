#include "widgets/wizard/CWizard.h"

#include "widgets/wizard/CWizardPage.h"

void CWizard::AddPage(int id, CWizardPage* page)
{
    setPage(id, page);
    m_pages.push_back({page, id});
}

void CWizard::AddPageNext(CWizardPage* page)
{
    const int id = addPage(page);
    m_pages.push_back({page, id});
}

void CWizard::InitPages()
{
    for (const CWizardPageIndex& entry : m_pages)
        entry.page->OnInitDialog();
}

int CWizard::RunModal()
{
    InitPages();
    exec();
    switch (result()) {
    case QDialog::Accepted: return 1;
    case QDialog::Rejected: return 2;
    default: return -1;
    }
}
