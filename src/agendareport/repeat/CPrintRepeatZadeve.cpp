#include "agendareport/repeat/CPrintRepeatZadeve.h"

#include "agendareport/data/CZadevePrintDocument.h"
#include "report/output/listeners/CPrintNotifier.h"
#include "report/output/run/CPrintObjects.h"

namespace Zadeve {

namespace {

// Connects a print run to the document's progress message and cancel flag. The root owns it.
class CPrintRepeatZadeveNotifier : public CPrintNotifier
{
public:
    explicit CPrintRepeatZadeveNotifier(CZadevePrintDocument& document) : m_document(document) {}

    void OnPageProgress(PrintEventKind, int page) override { m_document.ShowPage(page); }
    void OnPrintEnd(PrintEventKind) override { m_document.EndProgress(); }
    bool IsCancelled() override { return m_document.IsCancelled(); }

private:
    CZadevePrintDocument& m_document;
};

} // namespace

CPrintRepeatZadeve::CPrintRepeatZadeve(ItemTp kind, CZadevePrintDocument& document, CPrintObject* parent)
    : CPrintRepeat(parent), m_kind(kind), m_document(document),
      m_provider(CreatePrintDataProvider(kind, {*this, document}))
{
    CPrintObjects* const root = GetPrintObjects();
    if (root && IsOverPeople())
        root->GetListeners().Add(new CPrintRepeatZadeveNotifier(document));
}

CPrintFoundData CPrintRepeatZadeve::FindData(int kind, const CPrintParentInfo& query)
{
    if (kind == CPrintFoundData::RepeatKind)
        return {&m_self, this};
    if (m_provider && (query.flags & CPrintParentInfo::CurrentItem)) {
        if (CExpressionTypedRoot** current = m_provider->FindCurrent(kind))
            return {current, this};
    }
    return CPrintRepeat::FindData(kind, query);
}

void CPrintRepeatZadeve::CollectRepetitions(CPrintOutput*)
{
    if (m_provider)
        m_provider->RunInitLoop();
}

void CPrintRepeatZadeve::SetCurrentItem(const CPrintDataParam& item)
{
    if (m_provider)
        m_provider->SetCurrent(item);
}

// The progress message names a person only when the repeat reaches them, not when the people are collected.
void CPrintRepeatZadeve::OnRepetitionReached()
{
    const CExpressionTypedRoot* const person = IsOverPeople() ? *m_provider->FindCurrent(GetDataIndex(0)) : nullptr;
    if (const auto* student = dynamic_cast<const CPrintedStudent*>(person))
        m_document.ShowPerson(student->GetFullName());
    else if (const auto* teacher = dynamic_cast<const CPrintedTeacher*>(person))
        m_document.ShowPerson(teacher->name);
}

} // namespace Zadeve
