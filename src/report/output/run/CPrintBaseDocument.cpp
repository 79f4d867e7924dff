#include "report/output/run/CPrintBaseDocument.h"

#include "report/output/wizard/CPrintWizard.h"

std::unique_ptr<CPrintWizardBase> CPrintBaseDocument::CreateWizard()
{
    return nullptr;
}

std::unique_ptr<CPrintWizardBase> CPrintDocumentWithGuiWizard::CreateWizard()
{
    return std::make_unique<CPrintWizard>(GetWizardTitle());
}
