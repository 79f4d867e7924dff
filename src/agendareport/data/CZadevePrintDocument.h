#pragma once

#include "agendareport/data/CPrintedItemPool.h"
#include "report/output/run/CPrintBaseDocument.h"

#include <QObject>

#include <atomic>

class CAgendaReportHost;

namespace Zadeve {

class CLogin;
class CShowedUser;

// Whom and what the user chose to print. The people are the document's copies.
struct CPrintChoice
{
    std::vector<const CPrintedStudent*> students;
    std::vector<const CPrintedTeacher*> teachers;
    // Both count. Invalid as long as no period was chosen.
    QDate from;
    QDate to;
};

// The data of one print command: the choice, and a copy of each agenda that its report reads.
// It keeps no object of the store, so the report outlives edits and reloads.
//
// Made and freed on the GUI thread. What is marked may also be called by the thread that lays
// out pages, while the GUI thread waits for it.
class CZadevePrintDocument : public QObject, public CPrintDocumentWithGuiWizard
{
    Q_OBJECT
public:
    // The host, and the login that the shown user follows, outlive it.
    CZadevePrintDocument(CAgendaReportHost& host, const CShowedUser& shown);
    ~CZadevePrintDocument() override;

    QCString GetName() const override { return m_name; }
    void SetName(const QString& name) override { m_name = name; }

    CAgendaReportHost& GetHost() const { return m_host; }
    CPrintedItemPool& GetItems() { return m_items; }
    // Of whoever was shown when the command began, from the local store as it is. For use within
    // one event. Null once the document was abandoned.
    std::unique_ptr<CUserData> GetShownUserData() const;

    // Either thread. Set before the report is loaded.
    const CPrintChoice& GetChoice() const { return m_choice; }
    void SetChoice(CPrintChoice choice) { m_choice = std::move(choice); }

    // Either thread. The user's agenda for the chosen period, fetched from the web service and
    // copied when it is first asked for. Empty for somebody whom the login may not see, and
    // for whoever comes after a cancel.
    const CPrintedAgenda& GetUserData(const CUserNoQObject& user);
    const CPrintedAgenda& GetStudentData(const CPrintedStudent& student) { return GetUserData(student.user); }
    const CPrintedAgenda& GetTeacherData(const CPrintedTeacher& teacher) { return GetUserData(teacher.user); }

    // Any thread; they return at once. The progress message names the last page and person.
    void ShowPage(int page);
    void ShowPerson(const QString& name);
    void EndProgress();
    bool IsCancelled() const { return m_isCancelled; }

    // Tells the user, once, why agendas may be incomplete, and waits until he has seen it. This is
    // for the end of a run: earlier, the message would lie over the button that cancels.
    void ReportMissingData();

    // The store is about to be cleared: nothing more is read from it, and printing ends.
    void Abandon();

public Q_SLOTS:
    void CancelPrinting() { m_isCancelled = true; }

private:
    // Null for somebody whom the login may not see.
    std::unique_ptr<CUserData> MakeUserData(const CUserNoQObject& user) const;
    void ReadAgenda(const CUserNoQObject& user, CPrintedAgenda& agenda);
    void Synchronize(const CUserNoQObject& user);
    void ShowProgress();
    void CloseWorkingMessage();

    CAgendaReportHost& m_host;
    CLogin* const m_login;
    const CUserNoQObject m_shownUser;
    QCString m_name;
    CPrintedItemPool m_items;
    CPrintChoice m_choice;
    // By type and id.
    std::map<std::pair<int, int>, CPrintedAgenda> m_users;

    QString m_progressName;
    int m_progressPage = 0;
    bool m_showsMessage = false;
    bool m_isWithoutConnection = false;
    // What ReportMissingData still has to tell.
    bool m_hasFailedDownload = false;
    bool m_hasForbiddenStudent = false;
    bool m_isAbandoned = false;
    std::atomic<bool> m_isCancelled{false};
};

} // namespace Zadeve
