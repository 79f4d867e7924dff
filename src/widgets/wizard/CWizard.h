#pragma once

#include "widgets/handles/QmWidgetBase.h"

#include <QWizard>

#include <vector>

class CWizardPage;

// A wizard whose pages know their ids. It owns the pages.
class CWizard : public QWizard, public QmWidgetBase
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CWizard, QmWidgetBase)

    CWizard() : QmWidgetBase(this) {}

    void AddPage(int id, CWizardPage* page);
    // Adds the page under the next free id.
    void AddPageNext(CWizardPage* page);

    // Calls each page's OnInitDialog and runs the wizard. Returns 1 when it was finished, 2 when it was cancelled or
    // closed, and -1 otherwise.
    int RunModal();
    void InitPages();

private:
    struct CWizardPageIndex
    {
        CWizardPage* page;
        int id;
    };

    std::vector<CWizardPageIndex> m_pages;
};
