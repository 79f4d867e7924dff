// How the root lays out one page.

#include "report/output/run/CPrintObjects.h"

#include "paint/printer/CQPrinter.h"
#include "paint/styles/CFontElementPool.h"
#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/objects/base/CPrintFormatRequest.h"
#include "report/objects/base/CPrintOutput.h"
#include "report/objects/pages/CPageSetup.h"
#include "report/objects/pages/CPrintPageBreak.h"
#include "report/objects/repeat/CPrintRepeat.h"
#include "report/objects/states/CPrintBackupScope.h"
#include "report/output/pages/CPrintLayoutArea.h"
#include "report/output/pages/CPrintPage.h"

#include <QCoreApplication>

#include <algorithm>
#include <utility>

namespace {

CPageSetup* AsPageSetup(CPrintObject& object)
{
    return object.GetObjectType() == PrintObjectType::PageSetup ? static_cast<CPageSetup*>(&object) : nullptr;
}

// True when the object has ended on this page, so that a page set-up behind it applies to the next page.
bool HasEndedOnPage(CPrintObject& object, CPrintOutput& output)
{
    if (object.GetObjectType() == PrintObjectType::PageBreak)
        return static_cast<CPrintPageBreak&>(object).IsBreaking();
    return object.IsFormatComplete(output, false);
}

// Runs the loop-initialising statements of the outermost repeats again.
void RedoInitLoopStatements(CPrintCollection& parent, CPrintOutput& output)
{
    for (const auto& child : parent.GetChildren()) {
        if (child->IsObjectType(PrintObjectType::Repeat))
            static_cast<CPrintRepeat&>(*child).RedoInitLoopStatements(&output);
        else if (child->IsCollection() && !child->IsObjectType(PrintObjectType::Grid))
            RedoInitLoopStatements(*child->GetCollection(), output);
    }
}

} // namespace

void CPrintObjects::FindPageSetup()
{
    m_pageSetup = nullptr;
    for (const auto& child : GetChildren()) {
        if (CPageSetup* setup = AsPageSetup(*child))
            m_pageSetup = setup;
        else if (!child->IsNonPrinting())
            return;
    }
}

void CPrintObjects::ResetStates()
{
    CPrintCollection::ResetStates();
    m_stateStore.states.ResetAll();
    m_changesOfRun.Undo();
    m_freeRects.clear();
    m_pageContent = CPrintPageContent();
    m_gatheredStatistics = 0;
    m_statisticsPage = 0;
}

void CPrintObjects::MarkUnformatted()
{
    CPrintCollection::MarkUnformatted();
    for (const auto& child : GetChildren())
        child->MarkUnformatted();
    FindPageSetup();
    CFontElementPool::Global().ResetAllCaches(true);
}

bool CPrintObjects::IsConditionMet(CPrintOutput& output)
{
    return std::all_of(GetChildren().begin(), GetChildren().end(),
        [&](const auto& child) { return child->IsConditionMet(output); });
}

bool CPrintObjects::IsFormatComplete(CPrintOutput& output, bool)
{
    return AreChildrenThrough(output);
}

bool CPrintObjects::ForcePlace(CPrintFormatRequest& request, bool)
{
    return std::any_of(GetChildren().begin(), GetChildren().end(),
        [&](const auto& child) { return child->ForcePlace(request, true); });
}

bool CPrintObjects::Format(CPrintFormatRequest& request)
{
    CPrintOutput& output = *request.context;
    bool hasPlaced = false;
    const bool succeeded = RunGuarded(output, [&] {
        if (!output.IsMeasuring())
            PreparePageArea(output);
        CExpressionUndoScope changes;
        ExecutePhaseExpressions(PrintPhase::BeforeFormatting);
        hasPlaced = FormatPage(request);
        if (m_hasEndedBeforePage)
            changes.Undo();
        else if (!output.IsMeasuring() && output.area)
            NoteLastPage(request);
        EndPage();
    });
    return succeeded && hasPlaced;
}

void CPrintObjects::PreparePageArea(CPrintOutput& output)
{
    if (m_pageSetup) {
        m_pageSetup->ApplyOrientation(output);
        m_pageSetup->UpdatePageRect(output);
    } else {
        ApplyDefaultPageSetup(output);
    }
}

void CPrintObjects::EndPage()
{
    if (const std::optional<int> line = m_pageContent.GetOverrunLine(); line && m_document) {
        const QString message = QCoreApplication::translate("CPrintObjects",
            "De doorlopende tekst past op geen enkele pagina; het einde valt weg.");
        m_document->ReportError(message, *line);
    }
    m_hasAdvanced = m_pageContent.HasNew();
    m_pageContent.TurnPage();
}

// The first pass places only what continues sideways from the previous page, such as a table that is too wide. When
// there is nothing of that kind, the pass is undone and the page is laid out normally. Either pass is repeated once
// when a relation asks for it.
bool CPrintObjects::FormatPage(CPrintFormatRequest& request)
{
    CPrintOutput& output = *request.context;
    request.mode |= CPrintFormatRequest::FirstPass;
    CPrintBackupScope backup(*this);
    if (!m_pageSetup)
        FindPageSetup();
    (m_pageSetup ? *m_pageSetup : *m_defaultPageSetup).Format(request);

    const CPrintAreaScope area(output);
    CPageSetup* const pageSetup = m_pageSetup;
    const std::vector<QRect> freeRects = m_freeRects;
    bool mayRepeat = true;
    for (;;) {
        request.SetFlag(CPrintFormatRequest::AreaUsedUp, false);
        area.Restore();
        const bool hasPlaced = FormatPass(request);
        CheckRelations(request);
        if (output.IsMeasuring())
            return hasPlaced;

        const bool isFinal = !request.IsFirstPass();
        const bool runAgain = request.HasFlag(CPrintFormatRequest::RunAgain);
        if (runAgain && mayRepeat) {
            mayRepeat = false;
        } else if (isFinal || (hasPlaced && !runAgain)) {
            // Whether anything is left for a further page is certain only when that page has been tried.
            m_hasEndedBeforePage =
                isFinal && output.pageNumber > 1 && m_pageContent.IsNeedless() && IsFormatComplete(output, true);
            if (m_hasEndedBeforePage)
                backup.RestoreStates();
            return hasPlaced;
        } else {
            request.mode &= ~CPrintFormatRequest::FirstPass;
            mayRepeat = true;
        }
        backup.Restore(isFinal);
        // The repetitions that the first pass gathered are kept, so the values computed from them must be kept too.
        if (!isFinal) {
            RedoInitLoopStatements(*this, output);
            backup.KeepAssignments();
        }
        m_pageSetup = pageSetup;
        m_freeRects = freeRects;
        m_pageContent.Clear();
        request.lastItem = nullptr;
        if (request.page)
            request.page->Clear(!request.page->GetPageSetupItem());
    }
}

// Returns true when a child put something new on the page.
bool CPrintObjects::FormatPass(CPrintFormatRequest& request)
{
    CPrintOutput& output = *request.context;
    const CPrintLayoutArea* area = output.IsMeasuring() ? nullptr : output.area;
    bool hasPlaced = false;
    CPrintObject* previous = nullptr;
    bool isOver = false;
    for (const auto& child : GetChildren()) {
        CPageSetup* setup = AsPageSetup(*child);
        const bool isBreak = child->GetObjectType() == PrintObjectType::PageBreak;
        if (area && area->IsFull() && hasPlaced && !isOver) {
            if (setup && HasEndedOnPage(*previous, output))
                m_pageSetup = setup;
            isOver = true;
        }
        // A break behind what fills the page ends this page, or it would leave the next one blank.
        if (isOver && !isBreak) {
            if (!request.IsFirstPass())
                child->MissPage(request);
            continue;
        }
        if (!setup)
            hasPlaced = child->Format(request) || hasPlaced;
        else if (!area || area->stopFlags == 0 || !area->freeRect.isEmpty())
            m_pageSetup = setup;
        if (area)
            child->AdvanceArea(output);
        previous = child.get();
        // A page set-up directly behind such a break applies to the next page.
        if (isBreak && HasEndedOnPage(*child, output))
            isOver = false;
    }
    return hasPlaced;
}

void CPrintObjects::NoteLastPage(CPrintFormatRequest& request)
{
    CPrintOutput& output = *request.context;
    CPrintLayoutArea& area = *output.area;
    const auto page = static_cast<unsigned>(output.pageNumber);
    if (area.lastPage == CPrintLayoutArea::UnknownLastPage) {
        if (IsFormatComplete(output, true))
            area.lastPage = page;
        else
            ForcePlace(request, true);
    }
    if (area.lastPage < page)
        area.shouldContinue = false;
}

void CPrintObjects::FormatChildren(CPrintOutput& output, unsigned steps)
{
    namespace Step = PrintStatisticStep;
    const auto isFirstTime = [this](unsigned aggregate) {
        return !(std::exchange(m_gatheredStatistics, m_gatheredStatistics | aggregate) & aggregate);
    };
    RunGuarded(output, [&] {
        if (steps & Step::AddToDocument && isFirstTime(PrintAggregate::StatisticOnDocument))
            DispatchStatistic(output, PrintAggregate::StatisticOnDocument, Step::BeginDocument, Step::AddToDocument);
        if (steps & Step::AddToRepeat && isFirstTime(PrintAggregate::StatisticOnRepeat))
            DispatchStatistic(output, PrintAggregate::StatisticOnRepeat, Step::BeginRepeat, Step::AddToRepeat);
        if (std::exchange(m_statisticsPage, output.pageNumber) != output.pageNumber)
            DispatchStatistic(output, PrintAggregate::StatisticOnPage, Step::BeginPage, Step::AddToPage);
    });
}

void CPrintObjects::DispatchStatistic(CPrintOutput& output, unsigned aggregate, unsigned beginStep, unsigned addStep)
{
    for (const unsigned step : {beginStep, addStep}) {
        for (const auto& child : GetChildren()) {
            if (child->GetAggregateFlags(AggregateOf::Descendants) & aggregate)
                child->FormatChildren(output, step);
        }
    }
}

void CPrintObjects::ApplyMarginsToFreeRect(const CPrintOutput& output)
{
    const CPrintObject& source = m_pageSetup ? static_cast<const CPrintObject&>(*m_pageSetup) : *this;
    const QPrinter* printer = output.GetPrinter();
    if (output.IsMeasuring() || !output.area || !printer || !source.GetMargins().HasAnyValue())
        return;
    const QMargins margins = source.GetDeviceMargins(output);
    const QMargins inwards(qMax(margins.left(), 0), qMax(margins.top(), 0), qMax(margins.right(), 0),
        qMax(margins.bottom(), 0));
    output.area->freeRect = CQPrinter::GetFullRectPixels(*printer) - inwards;
}

void CPrintObjects::PushFreeRect(const CPrintOutput& output)
{
    if (output.area)
        m_freeRects.push_back(output.area->freeRect);
}

void CPrintObjects::PopFreeRect(const CPrintOutput& output)
{
    if (!output.area || m_freeRects.empty())
        return;
    output.area->freeRect = m_freeRects.back();
    m_freeRects.pop_back();
}
