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
        // The wizard offers the condition to the user, labelled with its text.
        Optional = 1,
        // #ifdef finds the condition true.
        Set = 2,
    };

    QCString name;
    QCString text;
    int flags = 0;

    bool IsOptional() const { return flags & Optional; }
    bool IsSet() const { return flags & Set; }
    void SetActive(bool active) { flags = active ? flags | Set : flags & ~Set; }
};

// One entry of a catalogue, that is, one report: its title, the section that defines it, the conditions under which
// that section is read and what becomes of the output. It is used on the GUI thread.
class CPrintDocDefinition : public CReferenceObject, public CCheckClassDerivates
{
public:
    ZN_OBJECT_CLASS(CPrintDocDefinition, CCheckClassDerivates)

    static constexpr int FinishPage = -2;
    static constexpr int OptionalConditionsPage = 2;
    // Conditions beyond this number are ignored.
    static constexpr std::size_t MaxConditions = 256;
    enum TextFormat { PlainText = 0, Xml = 1 };

    // A user for whom the report is meant. The list is stored, but restricts nothing.
    struct CUser
    {
        QCString name;
        int from = -1;
        int to = -1;
    };
    using CUsers = std::vector<CUser>;

    // The wizard page that follows the given one.
    virtual int GetNextWizardPage(int page) const;
    // Called when the catalogue has made the entry, before its keys are read.
    virtual void OnCreated() {}

    // The text is a title, optionally followed by a tab and a description.
    void SetTitle(const QString& text);
    void AddPrinter(const QString& name) { printers.append(name); }
    void SetPrinterCount(const QString& text);
    void Reset();

    // Every name of the text becomes a set condition, unless it is a condition already.
    void AddConditions(const QString& text);
    void SetCondition(const QString& name, const QString& text, int flags);
    void RemoveConditions(const QString& text);
    void RemoveCondition(const QString& name);
    // Returns null for an unknown name. The pointer is valid until conditions are added or removed.
    CPrintCondition* FindCondition(const QString& name);
    const CPrintCondition* FindCondition(const QString& name) const;
    bool HasCondition(const QString& name) const { return FindCondition(name) != nullptr; }
    bool IsConditionSet(const QString& name) const;
    bool HasOptionalCondition() const;
    // Evaluates the text of an #ifdef: names with !, &&, || and parentheses. Names side by side are alternatives.
    bool EvaluateCondition(const QString& text) const;
    // Reads the name and the text of a ConditionOptional key from the document's reader, and adds it to the entry.
    static void ReadOptionalCondition(CPrintDocumentFile& document, CPrintDocDefinition& entry);

    // Hands the entry to its document's object manager, which may preset options.
    void NotifyFilter();

    QCString title;
    QCString description;
    // The N of the section [DocumentN] that holds the definition.
    int definitionNumber = -1;
    // The document that read the entry; it sets this to null when it is destroyed.
    CPrintDocumentFile* document = nullptr;

    // The wizard never offers a hidden entry. It offers the others for printing or for writing a file, as these say.
    bool hidden = false;
    bool print = true;
    bool write = false;
    QCString headerFilter;
    CUsers users;
    int nextPage = 0;
    int wParam = 0;
    int lParam = 0;

    // The conditions in the order of the catalogue, each name once.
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

// Selects the printer of this name; an empty name leaves the printer as it is.
void SetPrinterNameIfGiven(const QString& name, QPrinter& printer);
