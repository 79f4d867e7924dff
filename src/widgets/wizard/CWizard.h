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
    // With the next free id.
    void AddPageNext(CWizardPage* page);

    // 1 finished, 2 cancelled or closed, else -1. Each page's OnInitDialog comes first.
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
