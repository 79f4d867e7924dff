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

    explicit CWizardPage(const QmWidgetBase* parent = nullptr) : QWizardPage(QmWidgetBase::GetWidget(parent)), QmWidgetBase(this) {}

    // Each time the page is about to be shown going forward.
    virtual int OnActivatePage() { return 1; }
    // The user leaves the page with Next or Finish, or with Back.
    virtual int OnNextPage() { return WizardOrder; }
    virtual int OnBackPage() { return 0; }
    // For the owner of the wizard, when it completes it on this page.
    virtual int OnFinishPage() { return 1; }

    // The buttons that are given are shown and enabled, the other one of the two hidden.
    enum Button { NextButton = 2, FinishButton = 4 };
    void ShowWizardButtons(int buttons);

    void initializePage() override;
    void cleanupPage() override;
    bool validatePage() override;
    int nextId() const override;

private:
    int m_nextPageId = WizardOrder;
};
