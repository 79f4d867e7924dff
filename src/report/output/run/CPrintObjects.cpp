#include "report/output/run/CPrintObjects.h"

#include "base/core/IsGuiThread.h"
#include "base/system/CCreateProcess.h"
#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/objects/pages/CPageSetup.h"
#include "report/output/desktop/RunOnGuiThread.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/pages/CPrintPageFormatter.h"
#include "report/output/run/CPrintBaseDocument.h"
#include "report/output/run/PrintFailure.h"
#include "report/output/wizard/CPrintWizardBase.h"
#include "widgets/dialogs/MessageBox.h"
#include "widgets/handles/CWaitCursorScope.h"

#include <QApplication>
#include <QPrinter>

namespace {

template<class Event, class... Arguments>
void TellAll(const CPrintListenerList& own, Event event, const Arguments&... arguments)
{
    own.Tell(event, arguments...);
    CPrintListenerList::Global().Tell(event, arguments...);
}

int ShowMessage(const QString& text, int flags)
{
    int answer = 0;
    RunOnGuiThread([&] {
        QApplication::beep();
        answer = UserHooks::Ask(GetDefaultCaption(), text, flags);
    });
    return answer;
}

} // namespace

CCatalogueDocuments::CCatalogueDocuments() = default;
CCatalogueDocuments::~CCatalogueDocuments() = default;

void CCatalogueDocuments::AddCatalogueDocument(std::unique_ptr<CPrintDocument> document)
{
    m_documents.push_back(std::move(document));
}

CPrintObjects::CPrintObjects()
    : CPrintCollection(nullptr), m_defaultPageSetup(std::make_unique<CPageSetup>(this)),
      m_formatter(std::make_unique<CPrintPageFormatter>(*this))
{
    m_defaultPageSetup->SetOrientation(CPageSetup::Orientation::Portrait);
    SetExtentFlag(PrintExtent::AllowAllBreaks);
}

CPrintObjects::~CPrintObjects() = default;

void CPrintObjects::RunWizard(CPrintBaseDocument* owner, int loadArgument, const QString& presetTitle)
{
    Q_ASSERT(IsGuiThread());
    if (m_wizard || !owner)
        return;
    m_wizard = owner->CreateWizard();
    if (!m_wizard)
        return;
    m_wizard->SetPrintMode(m_isPrintMode);
    m_wizard->SetPresetTitle(presetTitle);
    m_wizard->SetLogFile(m_name);
    m_wizard->GetLog().SetListeners(&m_listeners);
    if (!GetCatalogueDocuments().empty())
        m_wizard->GetLog().SetPrintKwotel(GetCatalogueDocuments().front()->GetFilePath());
    m_loadArgument = loadArgument;
    for (const auto& document : GetCatalogueDocuments())
        document->AddWizardPages(*this);
}

bool CPrintObjects::ChooseDefinition(CPrintBaseDocument* owner, int loadArgument, const QString& presetTitle)
{
    RunWizard(owner, loadArgument, presetTitle);
    CPrintDocDefinition* definition = m_wizard && m_wizard->Run() ? m_wizard->GetSelectedDefinition() : nullptr;
    return definition && LoadDefinition(*definition);
}

bool CPrintObjects::LoadDefinition(CPrintDocDefinition& definition)
{
    Q_ASSERT(IsGuiThread());
    const PrintEventKind kind = m_isPrintMode ? PrintEventKind::LoadForPrinting : PrintEventKind::LoadForWriting;
    if (!definition.document || !NotifyBeginDocument(kind, &definition, definition.document))
        return false;
    const CWaitCursorScope waiting;
    m_document = definition.document;
    return m_document->Load(*this, definition, m_loadArgument);
}

bool CPrintObjects::RunGuarded(const CPrintOutput& output, const std::function<void()>& step)
{
    const CExpressionUndoScope changes(&m_changesOfRun);
    const bool succeeded = RunPrintStep(step);
    if (!succeeded && output.area)
        output.area->shouldContinue = false;
    return succeeded;
}

void CPrintObjects::RestartFormatting()
{
    m_formatter->Reset();
    ResetStates();
}

bool CPrintObjects::BeginPrinting(CPrintOutput& output)
{
    Q_ASSERT(IsGuiThread());
    m_isCancelled = false;
    m_outputFiles.clear();
    NotifyBeginDocument(PrintEventKind::BeginPrinting, nullptr, nullptr);
    if (CPrintLayoutArea* area = output.area) {
        area->root = this;
        area->copies = m_copies;
        const QPrinter* printer = output.GetPrinter();
        if (printer && printer->printRange() == QPrinter::PageRange && printer->toPage() > 0) {
            area->fromPage = static_cast<unsigned>(printer->fromPage());
            area->toPage = static_cast<unsigned>(printer->toPage());
        }
    }
    bool allAgree = true;
    const bool succeeded = RunGuarded(output, [&] {
        for (const auto& child : GetChildren())
            allAgree = child->BeginPrinting(output) && allAgree;
    });
    return succeeded && allAgree;
}

void CPrintObjects::Initialize(CPrintOutput& output)
{
    CPrintOutput context = output;
    context.flags &= ~CPrintOutput::Initializing;
    m_formatter->SetFormatContext(context);
    m_formatter->SetPaintContext(context);
    m_currentDocumentName.clear();
    // The pages of an earlier run are reused only when they are complete: an interrupted layout can't be resumed.
    if (!m_isPrinterChanged && m_pageCount != UnknownPageCount)
        return;
    RunGuarded(output, [&] {
        RestartFormatting();
        // These are the statements outside all objects that name no phase.
        ExecutePhaseExpressions(PrintPhase::Formatting);
        CPrintCollection::Initialize(output);
    });
}

void CPrintObjects::FormatUpToPage(CPrintOutput& output)
{
    if (output.area)
        RunGuarded(output, [&] { m_formatter->FormatUpTo(static_cast<int>(output.area->currentPage)); });
}

void CPrintObjects::PrintObject(CPrintOutput& output)
{
    const int page = output.IsMeasuring() || !output.area ? 1 : static_cast<int>(output.area->currentPage);
    RunGuarded(output, [&] { m_formatter->PrintPage(page); });
}

bool CPrintObjects::IsFormattingFinished() const
{
    return m_formatter->IsFinished();
}

void CPrintObjects::EndPrinting(CPrintOutput& output)
{
    Q_ASSERT(IsGuiThread());
    RunGuarded(output, [&] {
        if (!(GetAggregateFlags(AggregateOf::Descendants) & PrintAggregate::EndPrinting))
            return;
        for (const auto& child : GetChildren())
            child->EndPrinting(output);
    });
    m_formatter->SetFormatContext({});
    m_formatter->SetPaintContext({});
    // A preview or an interrupted run has printed nothing, so there is no document to open.
    if (!output.area || (!output.area->isPreview && output.area->shouldContinue))
        OpenOutputDocument(m_outputSettings.afterPrint);
}

void CPrintObjects::OpenOutputDocument(const CPrintCommand& command) const
{
    if (!command.program.isEmpty() && !CCreateProcess().ShellOpen(command.program))
        qWarning("The document that the report names can't be opened: %s", qUtf8Printable(command.program));
}

bool CPrintObjects::NotifyBeginDocument(PrintEventKind kind, const CPrintDocDefinition* definition,
    const CPrintDocument* document)
{
    m_progress.clear();
    return m_listeners.AcceptDocumentEvent(kind, definition, document)
           && CPrintListenerList::Global().AcceptDocumentEvent(kind, definition, document);
}

void CPrintObjects::NotifyPageStarted(PrintEventKind kind, int page) const
{
    TellAll(m_listeners, &CPrintNotifier::OnPageProgress, kind, page);
}

void CPrintObjects::NotifyPageFormatted(PrintEventKind kind, int page) const
{
    TellAll(m_listeners, &CPrintNotifier::OnPageFormatted, kind, page);
}

void CPrintObjects::NotifyPrintEnd(PrintEventKind kind) const
{
    TellAll(m_listeners, &CPrintNotifier::OnPrintEnd, kind);
}

void CPrintObjects::ReportProgress(PrintEventKind kind, int index, int count, const CPrintObject* repeat,
    const QCString& text)
{
    const auto known = m_progress.constFind(repeat);
    if (known != m_progress.constEnd() && known->kind == kind)
        index = qMax(index, known->index);
    m_progress.insert(repeat, {kind, index});
    TellAll(m_listeners, &CPrintNotifier::OnRepeatProgress, kind, index, count, text);
}

bool CPrintObjects::IsCancelled() const
{
    return m_isCancelled || m_listeners.IsCancelled() || CPrintListenerList::Global().IsCancelled();
}

int CPrintObjects::ShowError(const QString& text, int flags) const
{
    return IsGuiThread() || m_isInteractive ? ShowMessage(text, flags | UserHooks::IconStop) : 0;
}

int CPrintObjects::ShowQuestion(const QString& text, int flags) const
{
    return m_isInteractive ? ShowMessage(text, flags | UserHooks::IconQuestion) : 0;
}
