#include "report/output/wizard/CPrintWizard.h"

#include "base/time/COleDateTime.h"
#include "report/output/desktop/PrintLook.h"
#include "report/output/wizard/CPropertyChooseDocument.h"
#include "report/output/wizard/CPropertyOptionalCondition.h"
#include "widgets/desktop/FitOnScreen.h"
#include "widgets/handles/CWaitCursorScope.h"

#include <QAbstractButton>

namespace {

constexpr QSize InitialSize(720, 540);
constexpr QMargins ExtraMargins(10, 10, 10, 6);

} // namespace

CPrintWizardLib::CPrintWizardLib(const QString& title)
{
    setWindowTitle(title);
    setWizardStyle(QWizard::ClassicStyle);
    setOption(QWizard::NoCancelButton, false);
    setOption(QWizard::NoBackButtonOnStartPage);
    setWindowFlag(Qt::WindowContextHelpButtonHint, false);
    ApplyPrintLook(*this);
    // Title, page and buttons lie in one child of the window.
    if (auto* content = findChild<QWidget*>({}, Qt::FindDirectChildrenOnly))
        content->setContentsMargins(ExtraMargins);
    resize(InitialSize);
}

void CPrintWizardLib::AddPage(CPropertyPagePrint* page)
{
    const int id = page->GetPageId();
    if (QWizard::page(id)) {
        page->setParent(this);
        page->hide();
    } else {
        CWizard::AddPage(id, page);
    }
    m_pageIds.push_back(id);
}

std::optional<int> CPrintWizardLib::GetApplicationPageId() const
{
    return m_pageIds.size() > 2 ? std::optional(m_pageIds[2]) : std::nullopt;
}

class CPrintWizard::LogSectionGuard
{
public:
    LogSectionGuard(CPrintLog& log, const QCString& name) : m_log(log), m_name(name) { m_log.BeginSection(m_name); }
    ~LogSectionGuard() { m_log.EndSection(m_name); }
    Q_DISABLE_COPY(LogSectionGuard)

private:
    CPrintLog& m_log;
    const QCString m_name;
};

CPrintWizard::CPrintWizard(const QString& title) : CPrintWizardLib(title)
{
    CreatePages();
    setStartId(CPropertyPagePrint::ChooseDocumentPage);
    // The size is stored under the name of this class, which the base's constructor doesn't have yet.
    RestoreDimensions(*this);
    FitOnScreen(*this);
}

void CPrintWizard::CreatePages()
{
    m_chooseDocument = new CPropertyChooseDocument(*this);
    AddPage(m_chooseDocument);
    AddPage(new CPropertyOptionalCondition(*this));
}

bool CPrintWizard::AddDefinition(CPrintDocDefinition* definition)
{
    return m_chooseDocument->AddDefinition(definition);
}

bool CPrintWizard::HasDefinitions() const
{
    return !m_chooseDocument->GetDefinitions().empty();
}

CPrintDocDefinition* CPrintWizard::GetSelectedDefinition() const
{
    return m_chooseDocument->GetCurrentDefinition();
}

int CPrintWizard::Execute()
{
    const LogSectionGuard section(GetLog(), "Start");
    GetLog().AddValue("Time", COleDateTime::Now().FormatLocale(0, COleDateTime::UserLcid));
    if (ChooseWithoutAsking())
        return Finished;

    const CWaitCursorPause pause;
    const int outcome = RunModal();
    if (outcome == Cancelled)
        GetLog().Discard();
    else
        GetLog().Commit();
    return outcome;
}

bool CPrintWizard::ChooseWithoutAsking()
{
    const auto needsNoPage = [this] { return m_chooseDocument->NextPageOfCurrent() == CPropertyPagePrint::NoPage; };
    const CPrintDocDefinitions& definitions = m_chooseDocument->GetDefinitions();
    if (definitions.size() == 1)
        return needsNoPage();
    if (GetPresetTitle().isEmpty())
        return false;
    for (std::size_t position = 0; position < definitions.size(); ++position) {
        if (definitions[position]->title.trimmed() == GetPresetTitle()) {
            m_chooseDocument->SelectAt(position);
            return needsNoPage();
        }
    }
    return false;
}
