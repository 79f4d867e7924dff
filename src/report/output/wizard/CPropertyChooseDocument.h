#pragma once

#include "report/definitions/catalogue/CPrintDocDefinition.h"
#include "report/output/wizard/CPropertyPagePrint.h"

class CPrintWizard;
class QLabel;
class QListWidget;

// The wizard's first page, which lists the definitions by title and describes the selected one. When the user's setting
// HeaderFilter holds names, separated by ";", only definitions whose header filter is one of them are offered.
class CPropertyChooseDocument : public CPropertyPagePrint
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CPropertyChooseDocument, CPropertyPagePrint)

    explicit CPropertyChooseDocument(CPrintWizard& wizard);

    // Returns false when the filter refuses the definition. The first definition becomes the current one.
    bool AddDefinition(CPrintDocDefinition* definition);
    // The definitions are in the order in which they were added.
    const CPrintDocDefinitions& GetDefinitions() const { return m_definitions; }
    CPrintDocDefinition* GetCurrentDefinition() const { return m_current; }
    void SelectAt(std::size_t position) { m_current = m_definitions.at(position).get(); }
    // Returns the next page that the catalogue names for the current definition, ignoring its optional conditions.
    int NextPageOfCurrent() const;

    int OnInitDialog() override;
    int nextId() const override;

public Q_SLOTS:
    void OnSelectRow(int row);
    void OnDoubleClick(const QModelIndex& index);

private:
    void SetupForm();

    CPrintWizard& m_wizard;
    const QStringList m_headerFilter;
    CPrintDocDefinitions m_definitions;
    CPrintDocDefinition* m_current = nullptr;
    QListWidget* m_list = nullptr;
    QLabel* m_description = nullptr;
};
