#include "report/output/wizard/CPropertyOptionalCondition.h"

#include "report/definitions/catalogue/CPrintDocDefinition.h"
#include "report/output/wizard/CPrintWizard.h"

#include <QCoreApplication>
#include <QListWidget>
#include <QVBoxLayout>

CPropertyOptionalCondition::CPropertyOptionalCondition(CPrintWizard& wizard)
    : CPropertyPagePrint(OptionalConditionPage, &wizard), m_wizard(wizard)
{
    SetupForm();
    connect(m_list, &QListWidget::itemChanged, this, &CPropertyOptionalCondition::OnItemChanged);
    setTitle(tr("Selecteer de gewenste opties."));
}

void CPropertyOptionalCondition::SetupForm()
{
    setObjectName(QStringLiteral("OPTIONALCONDITION"));
    setWindowTitle(QCoreApplication::translate("OPTIONALCONDITION", "Kies een optie voor het document"));

    m_list = new QListWidget;
    m_list->setObjectName(QStringLiteral("CONDITIONS"));
    m_list->setAccessibleName(windowTitle());

    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins({});
    layout->addWidget(m_list);
}

void CPropertyOptionalCondition::initializePage()
{
    m_list->clear();
    m_definition = m_wizard.GetSelectedDefinition();
    if (!m_definition)
        return;
    FillList();
    m_definition->NotifyFilter();
    TickPresetOptions();
    m_list->setCurrentRow(0);
}

void CPropertyOptionalCondition::FillList()
{
    for (CPrintCondition& condition : m_definition->conditions) {
        if (!condition.IsOptional())
            continue;
        condition.SetActive(false);
        auto* item = new QListWidgetItem(condition.text.isEmpty() ? condition.name : condition.text);
        item->setCheckState(Qt::Unchecked);
        item->setData(Qt::UserRole, QString(condition.name));
        m_list->addItem(item);
    }
}

void CPropertyOptionalCondition::TickPresetOptions()
{
    for (int row = 0; row < m_list->count(); ++row) {
        if (m_definition->presetOptions.contains(m_list->item(row)->text()))
            m_list->item(row)->setCheckState(Qt::Checked);
    }
}

void CPropertyOptionalCondition::OnItemChanged(const QListWidgetItem* item)
{
    if (CPrintCondition* condition = m_definition->FindCondition(item->data(Qt::UserRole).toString()))
        condition->SetActive(item->checkState() == Qt::Checked);
}

int CPropertyOptionalCondition::nextId() const
{
    if (m_definition && m_definition->nextPage != WizardOrder)
        return ReachableOrNone(m_definition->nextPage);
    return m_wizard.GetApplicationPageId().value_or(CWizardPage::nextId());
}
