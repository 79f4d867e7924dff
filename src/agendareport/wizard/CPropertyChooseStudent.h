#pragma once

#include "agendareport/data/CZadevePrintDocument.h"
#include "report/output/wizard/CPropertyPagePrint.h"

class CTreeCheck;
class QDateEdit;
class QTreeWidgetItem;

namespace Zadeve {
class CCourse;
class CStudent;
}

// The last page of the print wizard: whose agendas are printed, and for which days. A teacher
// sees his courses with their students, and himself; a student only himself.
class CPropertyChooseStudent : public CPropertyPagePrint
{
    Q_OBJECT
public:
    ZN_OBJECT_CLASS(CPropertyChooseStudent, CPropertyPagePrint)

    // The page stores the user's choice in the document, which must outlive it.
    explicit CPropertyChooseStudent(Zadeve::CZadevePrintDocument& document);

    int OnInitDialog() override;
    void initializePage() override;
    void cleanupPage() override { ShowWizardButtons(NextButton); }
    bool validatePage() override;
    bool isComplete() const override { return m_isComplete; }
    int nextId() const override { return NoPage; }

public Q_SLOTS:
    void OnItemStateChanged();
    void OnAll();
    void OnNothing();

private:
    void SetupForm();
    void FillTree();
    void AddCourse(const Zadeve::CCourse& course, const QDate& date);
    void AddStudent(const Zadeve::CStudent* student, QTreeWidgetItem& parent);
    void AddTeacher(const Zadeve::CUserNoQObject& user);
    Zadeve::CPrintChoice GetChoice() const;

    Zadeve::CZadevePrintDocument& m_document;
    CTreeCheck* m_tree = nullptr;
    QDateEdit* m_from = nullptr;
    QDateEdit* m_to = nullptr;
    bool m_isComplete = false;
};
