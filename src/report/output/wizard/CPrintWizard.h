#pragma once

#include "report/output/wizard/CPrintWizardBase.h"
#include "widgets/wizard/CWizardStoreDimensions.h"

#include <optional>

class CPropertyChooseDocument;
class CPropertyPagePrint;

// The window of the print wizard, with whatever pages it is given.
class CPrintWizardLib : public CWizardStoreDimensions
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CPrintWizardLib, CWizardStoreDimensions)

    explicit CPrintWizardLib(const QString& title);

    // The wizard takes ownership of the page. When two pages have the same id, only the first is shown.
    void AddPage(CPropertyPagePrint* page);
    // Returns the id of the application's first page, which is the one added after the two standard pages, if any.
    std::optional<int> GetApplicationPageId() const;

    virtual bool HasDefinitions() const { return false; }

private:
    std::vector<int> m_pageIds;
};

// Asks which definition to print and with which options; an application may add pages. It
// doesn't show itself when there is nothing to ask.
class CPrintWizard : public CPrintWizardLib, public CPrintWizardBase
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CPrintWizard, CPrintWizardLib)

    enum Outcome { Finished = 1, Cancelled = 2 };

    explicit CPrintWizard(const QString& title);

    bool AddDefinition(CPrintDocDefinition* definition) override;
    bool HasDefinitions() const override;
    bool Run() override { return Execute() != Cancelled; }
    CPrintDocDefinition* GetSelectedDefinition() const override;

protected:
    virtual int Execute();
    CPropertyChooseDocument& GetChooseDocumentPage() const { return *m_chooseDocument; }

private:
    class LogSectionGuard;

    void CreatePages();
    bool ChooseWithoutAsking();

    CPropertyChooseDocument* m_chooseDocument = nullptr;
};
