#pragma once

#include "base/core/CCheckClassDerivates.h"
#include "base/core/CReferenceObject.h"
#include "report/definitions/catalogue/CPrintOutputSettings.h"

#include <QStringList>

#include <vector>

class CPrintDocumentFile;
class QPrinter;

// A name that #ifdef can test.
struct CPrintCondition
{
    enum Flag {
        // Offered to the user, under its text.
        Optional = 1,
        // True while the definition is read.
        Set = 2,
    };

    QCString name;
    QCString text;
    int flags = 0;

    bool IsOptional() const { return flags & Optional; }
    bool IsSet() const { return flags & Set; }
    void SetActive(bool active) { flags = active ? flags | Set : flags & ~Set; }
};

// One report that a catalogue offers: its title, the section that defines it, the conditions
// under which that is read and what becomes of the output. GUI thread.
class CPrintDocDefinition : public CReferenceObject, public CCheckClassDerivates
{
public:
    ZN_OBJECT_CLASS(CPrintDocDefinition, CCheckClassDerivates)

    static constexpr int FinishPage = -2;
    static constexpr int OptionalConditionsPage = 2;
    // Further ones are not taken.
    static constexpr std::size_t MaxConditions = 256;
    enum TextFormat { PlainText = 0, Xml = 1 };

    // For whom the report is meant; kept, and restricts nothing.
    struct CUser
    {
        QCString name;
        int from = -1;
        int to = -1;
    };
    using CUsers = std::vector<CUser>;

    // The wizard page that follows the given one.
    virtual int GetNextWizardPage(int page) const;
    // The catalogue has made the entry; its keys are still to come.
    virtual void OnCreated() {}

    // A title, or a title, a tab and a description.
    void SetTitle(const QString& text);
    void AddPrinter(const QString& name) { printers.append(name); }
    void SetPrinterCount(const QString& text);
    void Reset();

    // Every name of the text becomes a set condition, unless it is a condition already.
    void AddConditions(const QString& text);
    void SetCondition(const QString& name, const QString& text, int flags);
    void RemoveConditions(const QString& text);
    void RemoveCondition(const QString& name);
    // Valid until conditions are added or removed; null for an unknown name.
    CPrintCondition* FindCondition(const QString& name);
    const CPrintCondition* FindCondition(const QString& name) const;
    bool HasCondition(const QString& name) const { return FindCondition(name) != nullptr; }
    bool IsConditionSet(const QString& name) const;
    bool HasOptionalCondition() const;
    // Names with !, &&, || and parentheses; names side by side are alternatives.
    bool EvaluateCondition(const QString& text) const;
    // A name and a text from the document's reader.
    static void ReadOptionalCondition(CPrintDocumentFile& document, CPrintDocDefinition& entry);

    // Hands the entry to its document's object manager, which may preset options.
    void NotifyFilter();

    QCString title;
    QCString description;
    // The section "Document" and this number holds the definition.
    int definitionNumber = -1;
    // The document that read the entry, and outlives every use of it.
    CPrintDocumentFile* document = nullptr;

    // Where the wizard offers it.
    bool hidden = false;
    bool print = true;
    bool write = false;
    QCString headerFilter;
    CUsers users;
    int nextPage = 0;
    int wParam = 0;
    int lParam = 0;

    // In the order of the catalogue, each name once.
    std::vector<CPrintCondition> conditions;
    // Texts of the optional conditions that the wizard ticks beforehand.
    QStringList presetOptions;
    QStringList modules;

    CPrintOutputSettings output;
    int textFormat = PlainText;
    int copies = 1;
    QStringList printers;
    unsigned printerCount = 1;
    QCString fileDialogExtension;
    QCString fileDialogFilename;
    QCString fileDialogFilters;
};

using CPrintDocDefinitionPtr = CReferencePtr<CPrintDocDefinition>;
using CPrintDocDefinitions = std::vector<CPrintDocDefinitionPtr>;

// An empty name leaves the printer as it is.
void SetPrinterNameIfGiven(const QString& name, QPrinter& printer);
