#include "agendareport/wizard/CPropertyChooseStudent.h"

#include "agendareport/CAgendaReportHost.h"
#include "model/agenda/CUserData.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCoursesForUser.h"
#include "model/memory/CZadeveData.h"
#include "model/people/CClass.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"
#include "model/people/CSubject.h"
#include "report/output/desktop/PrintLook.h"
#include "widgets/handles/CWaitCursorScope.h"
#include "widgets/trees/CTreeCheck.h"

#include <QBoxLayout>
#include <QCoreApplication>
#include <QDateEdit>
#include <QGridLayout>
#include <QLabel>
#include <QPushButton>

#include <algorithm>

using namespace Zadeve;

namespace {

template<class Object> Object* Named(Object* object, const char* name)
{
    object->setObjectName(QLatin1String(name));
    return object;
}

QDateEdit* AddDateEditor(QGridLayout& grid, int column, QLabel* label, const char* name)
{
    auto* const editor = Named(new QDateEdit, name);
    SetUpDateField(*editor);
    label->setBuddy(editor);
    label->setSizePolicy(QSizePolicy::Maximum, QSizePolicy::Preferred);
    grid.addWidget(label, 0, column);
    grid.addWidget(editor, 0, column + 1);
    return editor;
}

QTreeWidgetItem& AddItem(QTreeWidgetItem& parent, const QString& text)
{
    auto* const item = new QTreeWidgetItem(&parent, {text});
    item->setCheckState(0, Qt::Unchecked);
    return *item;
}

// The person is the document's copy of a student or a teacher. Items of courses and classes point to nobody.
void AddPerson(QTreeWidgetItem& parent, const QString& name, const CExpressionTypedRoot* person)
{
    CTreeIndex(&AddItem(parent, name)).SetItemPointer(person);
}

// A student's class is filled in only when the students of that class are read.
void ReadClasses(const QList<CCourse*>& courses, const QDate& date, const CStudent& student)
{
    for (const CCourse* course : courses) {
        for (CCourseClass* courseClass : course->GetCourseClasses()) {
            if (CClass* schoolClass = student.schoolClass.Get() ? nullptr : courseClass->ResolveClass())
                schoolClass->UpdateStudentsForDate(date);
        }
    }
}

template<class Item> void AddOnce(std::vector<const Item*>& items, const Item* item)
{
    if (item && std::find(items.begin(), items.end(), item) == items.end())
        items.push_back(item);
}

} // namespace

CPropertyChooseStudent::CPropertyChooseStudent(CZadevePrintDocument& document)
    : CPropertyPagePrint(FirstApplicationPage), m_document(document)
{
    SetupForm();
    setTitle(tr("Selecteer de klassen, leerlingen of leerkrachten"));
}

void CPropertyChooseStudent::SetupForm()
{
    setObjectName(QStringLiteral("CHOOSESTUDENTS"));
    resize(357, 381);
    setWindowTitle(QCoreApplication::translate("CHOOSESTUDENTS", "Kies leerlingen of klassen"));

    m_tree = Named(new CTreeCheck, "TREE");
    m_tree->setHeaderHidden(true);
    connect(m_tree, &CTreeCheck::ItemStateChanged, this, &CPropertyChooseStudent::OnItemStateChanged);
    auto* const all = Named(new QPushButton(QCoreApplication::translate("CHOOSESTUDENTS", "Alles")), "ALL");
    connect(all, &QPushButton::clicked, this, &CPropertyChooseStudent::OnAll);
    auto* const nothing = Named(new QPushButton(QCoreApplication::translate("CHOOSESTUDENTS", "Niets")), "NOTHING");
    connect(nothing, &QPushButton::clicked, this, &CPropertyChooseStudent::OnNothing);

    auto* const buttons = Named(new QVBoxLayout, "verticalLayout");
    buttons->addWidget(all);
    buttons->addWidget(nothing);
    buttons->addStretch();
    auto* const people = Named(new QHBoxLayout, "horizontalLayout");
    people->addWidget(m_tree);
    people->addLayout(buttons);
    auto* const page = Named(new QVBoxLayout(this), "verticalLayout_2");
    page->addLayout(people);

    auto* const period = Named(new QGridLayout, "PeriodGrid");
    page->addLayout(period);
    m_from = AddDateEditor(*period, 0,
        Named(new QLabel(QCoreApplication::translate("CHOOSESTUDENTS", "Van")), "LblFrom"), "FROM");
    m_to = AddDateEditor(*period, 2, Named(new QLabel(QCoreApplication::translate("CHOOSESTUDENTS", "Tot")), "LblTo"),
        "TO");
}

int CPropertyChooseStudent::OnInitDialog()
{
    const QDate date = m_document.GetHost().GetCurrentDate();
    m_from->setDate(date);
    m_to->setDate(date);
    return 0;
}

void CPropertyChooseStudent::initializePage()
{
    const CWaitCursorScope waiting;
    FillTree();
    OnItemStateChanged();
}

void CPropertyChooseStudent::FillTree()
{
    const CTreeCheck::QuietScope quiet(*m_tree);
    m_tree->DeleteAllItems();
    const std::unique_ptr<CUserData> data = m_document.GetShownUserData();
    if (!data)
        return;
    const CUserNoQObject user = data->GetShowedUser()->GetIdentity();
    const QDate date = m_document.GetHost().GetCurrentDate();
    const QList<CCourse*> courses = data->GetCoursesForUser(StartOfDay(date))->GetHeldCourses();
    if (const CStudent* student = user.GetStudent()) {
        ReadClasses(courses, date, *student);
        AddStudent(student, *m_tree->invisibleRootItem());
    } else if (user.IsTeacher()) {
        for (const CCourse* course : courses)
            AddCourse(*course, date);
        AddTeacher(user);
    }
    data->Clear(false);
}

void CPropertyChooseStudent::AddCourse(const CCourse& course, const QDate& date)
{
    const CSubject* const subject = course.GetSubject();
    QTreeWidgetItem& courseItem = AddItem(*m_tree->invisibleRootItem(),
        (subject ? subject->GetName() : QString()) + " (" + course.GetClassNames() + ')');
    for (CCourseClass* courseClass : course.GetCourseClasses()) {
        CClass* const schoolClass = courseClass->ResolveClass();
        if (!schoolClass)
            continue;
        QTreeWidgetItem& parent = course.GetCourseClasses().size() == 1
                                      ? courseItem
                                      : AddItem(courseItem, schoolClass->GetShownAbbreviation());
        for (const CStudent* student : schoolClass->UpdateStudentsForDate(date))
            AddStudent(student, parent);
    }
}

void CPropertyChooseStudent::AddStudent(const CStudent* student, QTreeWidgetItem& parent)
{
    const CPrintedStudent* const copy = m_document.GetItems().Copy(student);
    AddPerson(parent, copy->GetFullName(), copy);
}

void CPropertyChooseStudent::AddTeacher(const CUserNoQObject& user)
{
    if (const CPrintedTeacher* copy =
            m_document.GetItems().Copy(CZadeveData::GetCurrent()->GetTeacher(user.GetTeacherID()), user))
        AddPerson(*m_tree->invisibleRootItem(), copy->name, copy);
}

CPrintChoice CPropertyChooseStudent::GetChoice() const
{
    CPrintChoice choice{{}, {}, m_from->date(), m_to->date()};
    m_tree->ForEachLeaf([&](const CTreeIndex& leaf) {
        if (leaf.GetCheckState() == Qt::Checked) {
            const auto* const person = leaf.GetItemPointer<const CExpressionTypedRoot>();
            AddOnce(choice.students, dynamic_cast<const CPrintedStudent*>(person));
            AddOnce(choice.teachers, dynamic_cast<const CPrintedTeacher*>(person));
        }
        return true;
    });
    return choice;
}

void CPropertyChooseStudent::OnItemStateChanged()
{
    const CPrintChoice choice = GetChoice();
    m_isComplete = !choice.students.empty() || !choice.teachers.empty();
    ShowWizardButtons(FinishButton);
    Q_EMIT completeChanged();
}

void CPropertyChooseStudent::OnAll()
{
    m_tree->SetAllItemsCheckState(CTreeCheck::Checked);
    OnItemStateChanged();
}

void CPropertyChooseStudent::OnNothing()
{
    m_tree->SetAllItemsCheckState(CTreeCheck::Unchecked);
    OnItemStateChanged();
}

bool CPropertyChooseStudent::validatePage()
{
    m_document.SetChoice(GetChoice());
    return m_isComplete;
}
