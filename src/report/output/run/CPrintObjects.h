#pragma once

#include "report/definitions/catalogue/CPrintOutputSettings.h"
#include "report/objects/base/CPrintPageContent.h"
#include "report/objects/collections/CPrintCollection.h"
#include "report/objects/states/CPrintBaseParam.h"
#include "report/output/listeners/CPrintListenerList.h"

#include <QDateTime>
#include <QHash>
#include <QScopedValueRollback>
#include <QStringList>

#include <atomic>
#include <functional>

class CPageSetup;
class CPrintBaseDocument;
class CPrintDocument;
class CPrintPageFormatter;
class CPrintWizardBase;

// Owns the documents of a root. As its first base it ends last: print objects and their
// expressions point into the documents.
class CCatalogueDocuments
{
public:
    using Documents = std::vector<std::unique_ptr<CPrintDocument>>;

    void AddCatalogueDocument(std::unique_ptr<CPrintDocument> document);
    const Documents& GetCatalogueDocuments() const { return m_documents; }

protected:
    CCatalogueDocuments();
    ~CCatalogueDocuments();

private:
    Documents m_documents;
};

// The root of one report. Its children are the top objects of the chosen definition; it owns
// all else that one print command needs: documents, wizard, states, listeners and the formatter
// with its pages.
//
// Made, loaded and freed on the GUI thread, never during a print run. The formatter's thread
// uses it while the GUI thread waits for a page; only Cancel, IsCancelled and NotifyPrintEnd
// may be called beside that.
class CPrintObjects : public CCatalogueDocuments, public CPrintCollection
{
public:
    static constexpr int UnknownPageCount = -1;

    CPrintObjects();
    ~CPrintObjects() override;

    // --- Loading

    // Makes the owner's wizard and lets the catalogue documents fill it, once.
    void RunWizard(CPrintBaseDocument* owner, int loadArgument, const QString& presetTitle);
    // Asks the wizard and loads its choice. False when there is none, when a listener refuses it
    // or when it can't be loaded.
    [[nodiscard]] bool ChooseDefinition(CPrintBaseDocument* owner, int loadArgument, const QString& presetTitle);
    [[nodiscard]] bool LoadDefinition(CPrintDocDefinition& definition);
    // Null before RunWizard.
    CPrintWizardBase* GetWizard() const { return m_wizard.get(); }
    // Null until a definition is loaded.
    CPrintDocumentFile* GetDocumentContext() const override { return m_document; }

    // Relations that find their objects when the whole tree is there. Returns the one that is kept.
    CPrintRelatedObject& AddDeferredItem(std::unique_ptr<CPrintRelatedObject> relation) { return m_deferredItems.AddUnique(std::move(relation)); }
    void RunDeferredItems() { m_deferredItems.ResolveAll(); }

    // --- What generator and definition say

    const QCString& GetName() const { return m_name; }
    void SetName(const QString& name) { m_name = name; }
    const QDateTime& GetCreated() const { return m_created; }
    void SetInteractive(bool interactive) { m_isInteractive = interactive; }
    // For printing, or else for writing into a file.
    void SetPrintMode(bool isPrintMode) { m_isPrintMode = isPrintMode; }
    CPrintOutputSettings& GetOutputSettings() { return m_outputSettings; }
    int GetCopies() const { return m_copies; }
    void SetCopies(int copies) { m_copies = static_cast<quint16>(copies); }
    // How often the report is printed, with a print dialog each time.
    int GetJobCount() const { return m_jobCount; }
    void SetJobCount(unsigned count) { m_jobCount = static_cast<quint16>(count); }
    // Adds to those that are there; the report goes to each of them.
    void SetPrinterNames(const QStringList& names) { m_printerNames += names; }
    const QStringList& GetPrinterNames() const { return m_printerNames; }

    // --- The print run, in this order, on the GUI thread. A failure is shown to the user and
    // ends the run.

    // Forgets all pages and states.
    void RestartFormatting();
    // Pages of an earlier run are painted again, unless the printer has changed.
    void SetPrinterChanged(bool changed) { m_isPrinterChanged = changed; }
    bool BeginPrinting(CPrintOutput& output) override;
    void Initialize(CPrintOutput& output) override;
    // Both wait for the area's current page, and handle events meanwhile; the second paints it.
    void FormatUpToPage(CPrintOutput& output);
    void PrintObject(CPrintOutput& output) override;
    // The page that was waited for will not come.
    bool IsFormattingFinished() const;
    void EndPrinting(CPrintOutput& output) override;
    // Does a step of the run, on either thread. False when it threw, which ends the run.
    bool RunGuarded(const CPrintOutput& output, const std::function<void()>& step) const;

    CPrintPageFormatter& GetFormatter() const { return *m_formatter; }
    // The page that is being formatted or painted, from 1; -1 before the first. Who works on
    // the items of another page sets it meanwhile.
    int GetCurrentPageNumber() const { return m_currentPageNumber; }
    void SetCurrentPageNumber(int page) { m_currentPageNumber = page; }
    int GetPageCount() const { return m_pageCount; }
    void SetPageCount(int count) { m_pageCount = count; }

    // A report may begin a document of its own, and with that a PDF file, on any page.
    bool AnyChildHasActiveRepeat() const { return HasActiveRepeat(); }
    const QCString& GetCurrentDocumentName() const { return m_currentDocumentName; }
    void SetCurrentDocumentName(const QString& name) { m_currentDocumentName = name; }
    // Of the present run, or the last.
    const QStringList& GetOutputFiles() const { return m_outputFiles; }
    void AddOutputFile(const QString& path) { m_outputFiles.append(path); }

    // --- Layout

    // One page.
    bool Format(CPrintFormatRequest& request) override;
    void FormatChildren(CPrintOutput& output, unsigned steps) override;
    void ResetStates() override;
    void MarkUnformatted() override;
    bool IsConditionMet(CPrintOutput& output) override;
    bool IsFormatComplete(CPrintOutput& output, bool doneAnswer) override;
    bool ForcePlace(CPrintFormatRequest& request, bool doneAnswer) override;
    int AllocateStateIndex() override { return m_stateCounter.Next(); }
    CPrintBaseParam* GetStateStore() override { return &m_stateStore; }
    PrintObjectType GetObjectType() const override { return PrintObjectType::Root; }
    int GetDataIndex(int axis) override { return axis ? NoDataIndex : NoDataIndex + 1; }

    // The one that applies to the page; may be null. Find takes the last one before all that prints.
    CPageSetup* GetPageSetup() const { return m_pageSetup; }
    void SetPageSetup(CPageSetup* setup) { m_pageSetup = setup; }
    void FindPageSetup();
    // The free area becomes the paper inside the margins, when there are any.
    void ApplyMarginsToFreeRect(const CPrintOutput& output);
    void PushFreeRect(const CPrintOutput& output);
    void PopFreeRect(const CPrintOutput& output);
    // Something new lies on the page that was laid out last.
    bool HasPageContent() const { return m_hasAdvanced; }
    // Layout passes once more through a repetition that has ended. Statements that have run there
    // don't run again.
    bool IsInEndedRepetition() const { return m_isInEndedRepetition; }
    [[nodiscard]] QScopedValueRollback<bool> SetInEndedRepetition(bool isInside)
    {
        return QScopedValueRollback<bool>(m_isInEndedRepetition, isInside);
    }

    // --- Listeners: the own ones, then the global ones

    CPrintListenerList& GetListeners() { return m_listeners; }
    bool NotifyBeginDocument(PrintEventKind kind, const CPrintDocDefinition* definition, const CPrintDocument* document);
    void NotifyPageStarted(PrintEventKind kind, int page) const;
    void NotifyPageFormatted(PrintEventKind kind, int page) const;
    void NotifyPrintEnd(PrintEventKind kind) const;
    // For one repeat and kind the index never goes back, though its layout may.
    void ReportProgress(PrintEventKind kind, int index, int count, const CPrintObject* repeat, const QCString& text);
    // Ends the present run as a listener would.
    void Cancel() { m_isCancelled = true; }
    bool IsCancelled() const;

    // Flags and answers of UserHooks. A question, and an error of the formatter's thread, reach
    // the user only when the root is interactive; the answer is 0 otherwise.
    int ShowError(const QString& text, int flags = 0) const;
    int ShowQuestion(const QString& text, int flags) const;

private:
    friend CPrintPageContent& CPrintObject::GetPageContent();

    struct Progress
    {
        PrintEventKind kind;
        int index;
    };

    void OpenOutputDocument(const CPrintCommand& command) const;
    void PreparePageArea(CPrintOutput& output);
    bool FormatPage(CPrintFormatRequest& request);
    bool FormatPass(CPrintFormatRequest& request);
    void EndPage();
    void NoteLastPage(CPrintFormatRequest& request);
    void DispatchStatistic(CPrintOutput& output, unsigned aggregate, unsigned beginStep, unsigned addStep);

    const QDateTime m_created = QDateTime::currentDateTime();
    QCString m_name;
    bool m_isInteractive = false;
    bool m_isPrintMode = true;
    CPrintOutputSettings m_outputSettings;
    int m_copies = 1;
    int m_jobCount = 1;
    QStringList m_printerNames;

    CPrintListenerList m_listeners;
    QHash<const CPrintObject*, Progress> m_progress;
    std::atomic<bool> m_isCancelled{false};

    std::unique_ptr<CPrintWizardBase> m_wizard;
    int m_loadArgument = 0;
    CPrintDocumentFile* m_document = nullptr;
    CPrintRelatedList m_deferredItems;

    bool m_isPrinterChanged = false;
    int m_currentPageNumber = -1;
    int m_pageCount = UnknownPageCount;
    QCString m_currentDocumentName;
    QStringList m_outputFiles;

    CPageSetup* m_pageSetup = nullptr;
    // Begins the pages to which no page set-up applies, so that they too can start a document. It is no child.
    const std::unique_ptr<CPageSetup> m_defaultPageSetup;
    std::vector<QRect> m_freeRects;
    CPrintPageContent m_pageContent;
    bool m_hasAdvanced = false;
    bool m_isInEndedRepetition = false;
    // Bits of PrintAggregate.
    unsigned m_gatheredStatistics = 0;
    int m_statisticsPage = 0;
    CPrintBaseParam m_stateStore;
    CPrintStateCounter m_stateCounter;
    // Last, so that its pages end before the states and objects that they show.
    std::unique_ptr<CPrintPageFormatter> m_formatter;
};
