#include "agendareport/repeat/CPrintRepeatZadeve.h"

#include "agendareport/data/CZadevePrintDocument.h"
#include "report/output/listeners/CPrintNotifier.h"
#include "report/output/run/CPrintObjects.h"

namespace Zadeve {

namespace {

// The root holds it, and tells it nothing once its objects are gone.
class CPrintRepeatZadeveNotifier : public CPrintNotifier
{
public:
    CPrintRepeatZadeveNotifier(CPrintRepeatZadeve& repeat, CZadevePrintDocument& document) : m_repeat(repeat), m_document(document) {}

    void OnPageProgress(PrintEventKind, int page) override
    {
        m_page = page;
        m_document.ShowProgress({}, page);
    }
    // Whose page it is only shows when the repeat gets there.
    void OnRepeatProgress(PrintEventKind kind, int, int, const QCString&) override
    {
        const QString name = kind == PrintEventKind::Formatting && m_repeat.GetStateStore() ? GetName() : QString();
        if (!name.isEmpty() && std::exchange(m_name, name) != name)
            m_document.ShowProgress(name, m_page);
    }
    void OnPrintEnd(PrintEventKind) override { m_document.EndProgress(); }
    bool IsCancelled() override { return m_document.IsCancelled(); }

private:
    QString GetName() const
    {
        const CPrintFoundData found = m_repeat.FindData(m_repeat.GetDataIndex(0), {});
        if (const auto* student = dynamic_cast<const CPrintedStudent*>(*found.address))
            return student->GetFullName();
        const auto* const teacher = dynamic_cast<const CPrintedTeacher*>(*found.address);
        return teacher ? teacher->name : QCString();
    }

    CPrintRepeatZadeve& m_repeat;
    CZadevePrintDocument& m_document;
    QString m_name;
    int m_page = 0;
};

} // namespace

CPrintRepeatZadeve::CPrintRepeatZadeve(ItemTp kind, CZadevePrintDocument& document, CPrintObject* parent)
    : CPrintRepeat(parent), m_kind(kind), m_provider(CreatePrintDataProvider(kind, {*this, document}))
{
    CPrintObjects* const root = GetPrintObjects();
    if (root && (kind == ItemTp::Student || kind == ItemTp::Teacher))
        root->GetListeners().Add(new CPrintRepeatZadeveNotifier(*this, document));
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

} // namespace Zadeve
