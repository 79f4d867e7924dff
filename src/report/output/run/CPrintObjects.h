#pragma once

#include "expression/nodes/CExpressionUndoScope.h"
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

// Owns the documents of a root. It is the root's first base class so that it is destroyed last, because print objects
// and their expressions point into the documents.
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

// The root of one report. Its children are the top objects of the chosen definition. It also owns everything else that
// one print command needs: documents, wizard, states, listeners and the formatter with its pages.
//
// It is made, loaded and freed on the GUI thread, never during a print run. The formatter's thread uses it while the
// GUI thread waits for a page; during that time the GUI thread may call only Cancel, IsCancelled and NotifyPrintEnd.
class CPrintObjects : public CCatalogueDocuments, public CPrintCollection
{
public:
    static constexpr int UnknownPageCount = -1;

    CPrintObjects();
    ~CPrintObjects() override;

    // --- Loading

    // Makes the owner's wizard and lets the catalogue documents fill it, once.
    void RunWizard(CPrintBaseDocument* owner, int loadArgument, const QString& presetTitle);
    // Runs the wizard and loads the chosen definition. Returns false when none was chosen, when a listener refuses it
    // or when it can't be loaded.
    [[nodiscard]] bool ChooseDefinition(CPrintBaseDocument* owner, int loadArgument, const QString& presetTitle);
    [[nodiscard]] bool LoadDefinition(CPrintDocDefinition& definition);
    // Returns null before RunWizard.
    CPrintWizardBase* GetWizard() const { return m_wizard.get(); }
    // Returns null until a definition is loaded.
    CPrintDocumentFile* GetDocumentContext() const override { return m_document; }

    // Keeps a relation whose objects can be looked up only when the whole tree exists. Returns the relation that is
    // kept, which is an earlier one when the new one is a duplicate.
    CPrintRelatedObject& AddDeferredItem(std::unique_ptr<CPrintRelatedObject> relation)
    {
        return m_deferredItems.AddUnique(std::move(relation));
    }
    void RunDeferredItems() { m_deferredItems.ResolveAll(); }

    // --- Settings from the generator and the definition

    const QCString& GetName() const { return m_name; }
    void SetName(const QString& name) { m_name = name; }
    const QDateTime& GetCreated() const { return m_created; }
    void SetInteractive(bool interactive) { m_isInteractive = interactive; }
    // True means that the report is printed, and false that it is written into a file.
    void SetPrintMode(bool isPrintMode) { m_isPrintMode = isPrintMode; }
    CPrintOutputSettings& GetOutputSettings() { return m_outputSettings; }
    int GetCopies() const { return m_copies; }
    void SetCopies(int copies) { m_copies = static_cast<quint16>(copies); }
    // How often the report is printed, with a print dialog each time.
    int GetJobCount() const { return m_jobCount; }
    void SetJobCount(unsigned count) { m_jobCount = static_cast<quint16>(count); }
    // Adds the names to those already set. The report is printed on each of these printers.
    void SetPrinterNames(const QStringList& names) { m_printerNames += names; }
    const QStringList& GetPrinterNames() const { return m_printerNames; }

    // --- The steps of a print run, in their order. They are called on the GUI thread. A failure is shown to the user
    // and ends the run.

    // Forgets all pages and states.
    void RestartFormatting();
    // Pages of an earlier run are painted again, unless the printer has changed.
    void SetPrinterChanged(bool changed) { m_isPrinterChanged = changed; }
    bool BeginPrinting(CPrintOutput& output) override;
    void Initialize(CPrintOutput& output) override;
    // Both wait for the area's current page, and handle events meanwhile; the second paints it.
    void FormatUpToPage(CPrintOutput& output);
    void PrintObject(CPrintOutput& output) override;
    // True when the page that was waited for will not come, because the report has ended.
    bool IsFormattingFinished() const;
    void EndPrinting(CPrintOutput& output) override;
    // Runs one step, on the GUI thread or the formatter's. Returns false when the step threw, which ends the run.
    bool RunGuarded(const CPrintOutput& output, const std::function<void()>& step);

    CPrintPageFormatter& GetFormatter() const { return *m_formatter; }
    // The page that is being laid out or painted, counted from 1; it is -1 before the first. Code that works on the
    // items of another page sets it for that time.
    int GetCurrentPageNumber() const { return m_currentPageNumber; }
    void SetCurrentPageNumber(int page) { m_currentPageNumber = page; }
    int GetPageCount() const { return m_pageCount; }
    // The value of "Page.Count" in expressions. GetPageCountReads tells how often it was read, and so whether an
    // evaluation has read it.
    int ReadPageCount()
    {
        ++m_pageCountReads;
        return m_pageCount;
    }
    unsigned GetPageCountReads() const { return m_pageCountReads; }
    void SetPageCount(int count) { m_pageCount = count; }

    // A report may begin a document of its own, and with that a PDF file, on any page.
    bool AnyChildHasActiveRepeat() const { return HasActiveRepeat(); }
    const QCString& GetCurrentDocumentName() const { return m_currentDocumentName; }
    void SetCurrentDocumentName(const QString& name) { m_currentDocumentName = name; }
    // The files written by the current run, or by the last one.
    const QStringList& GetOutputFiles() const { return m_outputFiles; }
    void AddOutputFile(const QString& path) { m_outputFiles.append(path); }
    // True once a printer's queue has had a job of this command. Its sheets may come out, even after it was taken back.
    bool HasReachedQueue() const { return m_hasReachedQueue; }
    void SetHasReachedQueue() { m_hasReachedQueue = true; }
    // True while complete jobs go to a printer's queue. They need no data any more.
    bool IsSending() const { return m_isSending; }
    [[nodiscard]] QScopedValueRollback<bool> SetIsSending() { return QScopedValueRollback<bool>(m_isSending, true); }

    // --- Layout

    // Lays out one page.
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

    // The page set-up that applies to the current page, or null. FindPageSetup selects the last one that comes before
    // the first printing object.
    CPageSetup* GetPageSetup() const { return m_pageSetup; }
    void SetPageSetup(CPageSetup* setup) { m_pageSetup = setup; }
    void FindPageSetup();
    // The free area becomes the paper inside the margins, when there are any.
    void ApplyMarginsToFreeRect(const CPrintOutput& output);
    void PushFreeRect(const CPrintOutput& output);
    void PopFreeRect(const CPrintOutput& output);
    // True when the page that was laid out last holds something that was not on an earlier page.
    bool HasPageContent() const { return m_hasAdvanced; }
    // True when the page that was laid out last turned out to hold nothing new, and the report ends before it. The
    // states are then those of the page before.
    bool HasEndedBeforePage() const { return m_hasEndedBeforePage; }
    // True while layout passes again through a repetition that has ended. Statements that already ran there are
    // skipped.
    bool IsInEndedRepetition() const { return m_isInEndedRepetition; }
    [[nodiscard]] QScopedValueRollback<bool> SetInEndedRepetition(bool isInside)
    {
        return QScopedValueRollback<bool>(m_isInEndedRepetition, isInside);
    }

    // --- Listeners. The root's own are told first, then the global ones.

    CPrintListenerList& GetListeners() { return m_listeners; }
    bool NotifyBeginDocument(PrintEventKind kind, const CPrintDocDefinition* definition,
        const CPrintDocument* document);
    void NotifyPageStarted(PrintEventKind kind, int page) const;
    void NotifyPageFormatted(PrintEventKind kind, int page) const;
    void NotifyPrintEnd(PrintEventKind kind) const;
    // The index that listeners get for one repeat and kind never decreases, even when the layout goes back.
    void ReportProgress(PrintEventKind kind, int index, int count, const CPrintObject* repeat, const QCString& text);
    // Ends the present run as a listener would.
    void Cancel() { m_isCancelled = true; }
    bool IsCancelled() const;

    // These take the flags of UserHooks and return its answers. Unless the root is interactive, all questions and the
    // errors raised on the formatter's thread are not shown, and the answer is 0.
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
    unsigned m_pageCountReads = 0;
    QCString m_currentDocumentName;
    QStringList m_outputFiles;
    bool m_hasReachedQueue = false;
    bool m_isSending = false;

    CPageSetup* m_pageSetup = nullptr;
    // This set-up begins the pages to which no other applies, so that they too can start a document. It is not a child.
    const std::unique_ptr<CPageSetup> m_defaultPageSetup;
    std::vector<QRect> m_freeRects;
    CPrintPageContent m_pageContent;
    bool m_hasAdvanced = false;
    bool m_isInEndedRepetition = false;
    // What expressions have changed since the layout began. A new run takes it back, so that it prints the same.
    CExpressionChanges m_changesOfRun;
    bool m_hasEndedBeforePage = false;
    // The PrintAggregate bits of the statistics that have already been gathered.
    unsigned m_gatheredStatistics = 0;
    int m_statisticsPage = 0;
    CPrintBaseParam m_stateStore;
    CPrintStateCounter m_stateCounter;
    // This is the last member, so that its pages are destroyed before the states and objects that they show.
    std::unique_ptr<CPrintPageFormatter> m_formatter;
};
