#include "widgets/wizard/CWizardPage.h"

#include <QAbstractButton>
#include <QWizard>

void CWizardPage::ShowWizardButtons(int buttons)
{
    const auto show = [this](QWizard::WizardButton button, bool visible) {
        wizard()->button(button)->setVisible(visible);
        wizard()->button(button)->setEnabled(visible);
    };
    show(QWizard::NextButton, buttons & NextButton);
    show(QWizard::FinishButton, buttons & FinishButton);
}

void CWizardPage::initializePage()
{
    OnActivatePage();
    QWizardPage::initializePage();
}

void CWizardPage::cleanupPage()
{
    OnBackPage();
    QWizardPage::cleanupPage();
}

bool CWizardPage::validatePage()
{
    const int id = OnNextPage();
    // StayOnPage must not become the next id: Qt would take the page for the last one and disable its Next button.
    if (id == StayOnPage)
        return false;
    m_nextPageId = id;
    return QWizardPage::validatePage();
}

int CWizardPage::nextId() const
{
    return m_nextPageId != WizardOrder ? m_nextPageId : QWizardPage::nextId();
}
