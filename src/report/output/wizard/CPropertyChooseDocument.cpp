#include "report/output/wizard/CPropertyChooseDocument.h"

#include "base/system/CRegistrySettings.h"
#include "report/output/wizard/CPrintWizard.h"

#include <QCoreApplication>
#include <QLabel>
#include <QListWidget>
#include <QVBoxLayout>

namespace {

constexpr int MaxHeaderFilterLength = 255;
// The description reserves this many lines, so that the list keeps its height while the user moves through it.
constexpr int DescriptionLines = 3;

QStringList ReadHeaderFilter()
{
    CRegistrySettings settings;
    QString text;
    if (settings.Open(QStringLiteral("Zenta"), QStringLiteral("Zadeve")) == CRegistrySettings::Succeeded)
        settings.ReadString(QStringLiteral("HeaderFilter"), text);
    return text.isEmpty() || text.size() > MaxHeaderFilterLength ? QStringList() : text.split(';');
}

} // namespace

CPropertyChooseDocument::CPropertyChooseDocument(CPrintWizard& wizard)
    : CPropertyPagePrint(ChooseDocumentPage, &wizard), m_wizard(wizard), m_headerFilter(ReadHeaderFilter())
{
    SetupForm();
    connect(m_list, &QListWidget::currentRowChanged, this, &CPropertyChooseDocument::OnSelectRow);
    connect(m_list, &QListWidget::doubleClicked, this, &CPropertyChooseDocument::OnDoubleClick);
    setTitle(tr("Kies een afdruk document"));
}

void CPropertyChooseDocument::SetupForm()
{
    setObjectName(QStringLiteral("PROPCHOOSEDOCUMENT"));
    setWindowTitle(QCoreApplication::translate("PROPCHOOSEDOCUMENT", "Kies document"));

    m_list = new QListWidget;
    m_list->setObjectName(QStringLiteral("Document"));
    m_list->setAccessibleName(windowTitle());
    m_list->setSortingEnabled(true);

    m_description = new QLabel;
    m_description->setObjectName(QStringLiteral("INFO"));
    m_description->setTextFormat(Qt::PlainText);
    m_description->setWordWrap(true);
    m_description->setAlignment(Qt::AlignLeft | Qt::AlignTop);
    m_description->setMinimumHeight(DescriptionLines * m_wizard.fontMetrics().lineSpacing());

    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins({});
    layout->addWidget(m_list);
    layout->addWidget(m_description);
}

bool CPropertyChooseDocument::AddDefinition(CPrintDocDefinition* definition)
{
    if (!m_headerFilter.isEmpty() && !m_headerFilter.contains(definition->headerFilter))
        return false;
    m_definitions.emplace_back(definition);
    if (!m_current)
        m_current = definition;
    return true;
}

int CPropertyChooseDocument::OnInitDialog()
{
    m_list->clear();
    for (std::size_t position = 0; position < m_definitions.size(); ++position) {
        auto* item = new QListWidgetItem(m_definitions[position]->title);
        item->setData(Qt::UserRole, static_cast<uint>(position));
        m_list->addItem(item);
    }
    m_list->setCurrentRow(0);
    return 1;
}

void CPropertyChooseDocument::OnSelectRow(int row)
{
    const QListWidgetItem* item = m_list->item(row);
    if (!item)
        return;
    SelectAt(item->data(Qt::UserRole).toUInt());
    m_description->setText(m_current->description);
    // Makes the wizard choose between Next and Finish, also for the Return key.
    setFinalPage(nextId() == NoPage);
}

void CPropertyChooseDocument::OnDoubleClick(const QModelIndex& index)
{
    OnSelectRow(index.row());
    if (nextId() == NoPage)
        m_wizard.accept();
    else
        m_wizard.next();
}

int CPropertyChooseDocument::nextId() const
{
    if (!m_list->currentItem())
        return NoPage;
    m_wizard.GetLog().SetDocument(m_current->title);
    int next = m_current->GetNextWizardPage(ChooseDocumentPage);
    if (next == WizardOrder)
        next = m_wizard.GetApplicationPageId().value_or(CWizardPage::nextId());
    if (next == OptionalConditionPage && !m_current->HasOptionalCondition())
        return NoPage;
    return ReachableOrNone(next);
}

int CPropertyChooseDocument::NextPageOfCurrent() const
{
    if (!m_current)
        return NoPage;
    m_wizard.GetLog().SetDocument(m_current->title);
    return m_current->nextPage == CPrintDocDefinition::FinishPage ? NoPage : m_current->nextPage;
}
