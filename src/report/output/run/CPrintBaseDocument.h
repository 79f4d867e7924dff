#pragma once

#include "base/strings/QCString.h"

#include <memory>

class CPrintWizardBase;

// The "owner document" of a print command. An application derives from it and keeps there the data that its reports
// read. It outlives the report's root and is used on the GUI thread.
class CPrintBaseDocument
{
public:
    virtual ~CPrintBaseDocument() = default;

    // The name is used for the print job and the proposed PDF file. Loading sets it to the definition's title.
    virtual QCString GetName() const { return {}; }
    virtual void SetName(const QString&) {}
    virtual int Query() const { return 0; }
    // Without a wizard nothing can be chosen, and so nothing is printed.
    virtual std::unique_ptr<CPrintWizardBase> CreateWizard();
};

// An owner that lets the user choose in a CPrintWizard.
class CPrintDocumentWithGuiWizard : public CPrintBaseDocument
{
public:
    std::unique_ptr<CPrintWizardBase> CreateWizard() override;
    virtual QCString GetWizardTitle() const { return "Print Wizard"; }
};
