#pragma once

#include "report/definitions/catalogue/CPrintDocDefinition.h"
#include "report/output/wizard/CPropertyPagePrint.h"

class CPrintWizard;
class QLabel;
class QListWidget;

// The wizard's first page: the definitions by their titles, and what the chosen one is about.
// The user's setting HeaderFilter, names separated by ";", leaves only those that have one of
// these names.
class CPropertyChooseDocument : public CPropertyPagePrint
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CPropertyChooseDocument, CPropertyPagePrint)

    explicit CPropertyChooseDocument(CPrintWizard& wizard);

    // False when the filter refuses it. The first one becomes the current one.
    bool AddDefinition(CPrintDocDefinition* definition);
    // In the order in which they came.
    const CPrintDocDefinitions& GetDefinitions() const { return m_definitions; }
    CPrintDocDefinition* GetCurrentDefinition() const { return m_current; }
    void SelectAt(std::size_t position) { m_current = m_definitions.at(position).get(); }
    // What the catalogue names, without regard to optional conditions.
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
