#pragma once

#include "widgets/wizard/CWizardPage.h"

// A page of the print wizard, which knows its own id.
class CPropertyPagePrint : public CWizardPage
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CPropertyPagePrint, CWizardPage)

    enum PageId { NoPage = -1, ChooseDocumentPage = 1, OptionalConditionPage = 2, FirstApplicationPage = 3 };

    explicit CPropertyPagePrint(int pageId, const QmWidgetBase* parent = nullptr) : CWizardPage(parent), m_pageId(pageId) {}

    int GetPageId() const { return m_pageId; }

protected:
    // NoPage for a page that the wizard lacks or that doesn't lie ahead: a catalogue may name any.
    int ReachableOrNone(int pageId) const;

private:
    const int m_pageId;
};
