#pragma once

#include "widgets/handles/QmWidgetBase.h"

#include <QWizardPage>

// A page of a wizard, with hooks for its steps.
class CWizardPage : public QWizardPage, public QmWidgetBase
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CWizardPage, QmWidgetBase)

    // What OnNextPage may return besides the id of a page.
    static constexpr int StayOnPage = -1;
    static constexpr int WizardOrder = 0;

    explicit CWizardPage(const QmWidgetBase* parent = nullptr)
        : QWizardPage(QmWidgetBase::GetWidget(parent)), QmWidgetBase(this)
    {
    }

    // Called each time the page is about to be shown, except when the user comes back to it.
    virtual int OnActivatePage() { return 1; }
    // OnNextPage is called when the user leaves the page with Next or Finish, and OnBackPage with Back.
    virtual int OnNextPage() { return WizardOrder; }
    virtual int OnBackPage() { return 0; }
    // The wizard itself never calls this; its owner may, when the wizard is completed on this page.
    virtual int OnFinishPage() { return 1; }

    // ShowWizardButtons shows and enables the buttons whose bits are given, and hides the others.
    enum Button { NextButton = 2, FinishButton = 4 };
    void ShowWizardButtons(int buttons);

    void initializePage() override;
    void cleanupPage() override;
    bool validatePage() override;
    int nextId() const override;

private:
    int m_nextPageId = WizardOrder;
};
