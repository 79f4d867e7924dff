#pragma once

#include "report/output/wizard/CPropertyPagePrint.h"

class CPrintDocDefinition;
class CPrintWizard;
class QListWidget;
class QListWidgetItem;

// The wizard page that shows the optional conditions of the chosen definition as check boxes. Ticking one activates it
// in the definition. Each visit to the page starts again from the definition's presets.
class CPropertyOptionalCondition : public CPropertyPagePrint
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CPropertyOptionalCondition, CPropertyPagePrint)

    explicit CPropertyOptionalCondition(CPrintWizard& wizard);

    void initializePage() override;
    int nextId() const override;

private:
    void SetupForm();
    void FillList();
    void TickPresetOptions();
    void OnItemChanged(const QListWidgetItem* item);

    CPrintWizard& m_wizard;
    CPrintDocDefinition* m_definition = nullptr;
    QListWidget* m_list = nullptr;
};
