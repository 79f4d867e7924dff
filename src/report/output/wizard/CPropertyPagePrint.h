#pragma once

#include "widgets/wizard/CWizardPage.h"

// A page of the print wizard, which knows its own id.
class CPropertyPagePrint : public CWizardPage
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CPropertyPagePrint, CWizardPage)

    enum PageId { NoPage = -1, ChooseDocumentPage = 1, OptionalConditionPage = 2, FirstApplicationPage = 3 };

    explicit CPropertyPagePrint(int pageId, const QmWidgetBase* parent = nullptr)
        : CWizardPage(parent), m_pageId(pageId)
    {
    }

    int GetPageId() const { return m_pageId; }

protected:
    // Returns the id, or NoPage when the wizard has no such page after this one. A catalogue can name any number.
    int ReachableOrNone(int pageId) const;

private:
    const int m_pageId;
};
