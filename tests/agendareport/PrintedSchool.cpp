#include "agendareport/PrintedSchool.h"

#include "agendareport/run/CPrintZadeveDoc.h"
#include "model/people/CRoom.h"
#include "model/people/CShowedUser.h"
#include "model/people/CSubject.h"
#include "model/people/CTeacher.h"
#include "report/output/wizard/CPrintWizard.h"
#include "store/tables/CInfoCategoryLite.h"
#include "support/ChoosePeople.h"

#include <QThread>

using namespace Zadeve;

Download FakeReportHost::SynchronizeTables(const CUserNoQObject& user, const QDate& from)
{
    if (QThread::currentThread() != thread())
        qFatal("The host belongs to the GUI thread");
    synchronized.append(QStringLiteral("%1/%2 %3").arg(user.type).arg(user.id).arg(from.toString(Qt::ISODate)));
    return download ? download() : Download::Done;
}

void FakeReportHost::Notify(const QString& notice)
{
    notices.append(notice);
    if (whileNotifying)
        whileNotifying();
}

PrintedSchool::PrintedSchool()
{
    constexpr int teachersSeeEverything = 7;
    data.schoolOptions = teachersSeeEverything;
    LoadLists();
}

void PrintedSchool::LoadLists()
{
    CRoomLite().LoadAll(data.GetRooms());
    CSubjectLite().LoadAll(data.GetSubjects());
    CTeacherLite().LoadAll(data.GetTeachers());
    CInfoCategoryLite().LoadAll(data.GetInfoCategories());
}

void PrintedSchool::Reload()
{
    data.userData.Clear(false);
    data.ResetAll();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    data.LoadAll();
    LoadLists();
}

AgendaReport::AgendaReport(PrintedSchool& school, const QString& text, const QStringList& people)
    : TestReport(QString(text).replace(" | ", "\n")), document(school.reportHost, *school.data.GetShowedUser())
{
    makeDocument = [this](CPrintObjects& root, const QString& path) {
        return std::make_unique<CPrintZadeveDoc>(root, document, path);
    };
    inWizard = [this, people](CPrintWizard& wizard) {
        QWizardPage& page = *wizard.page(*wizard.GetApplicationPageId());
        page.initializePage();
        ChoosePeople(page, people, from, to);
        page.validatePage();
    };
}

QString AgendaReport::Texts()
{
    if (!Render())
        return Messages().join('\n');
    QStringList texts;
    for (const QStringList& page : PageTexts())
        texts += page;
    return texts.join(", ");
}
