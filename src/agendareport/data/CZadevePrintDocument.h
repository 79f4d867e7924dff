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
    // Both days are included. They are invalid until a period has been chosen.
    QDate from;
    QDate to;
};

// The data of one print command: the choice, and a copy of each agenda that its report reads.
// It keeps no object of the store, so the report outlives edits and reloads.
//
// It is made and freed on the GUI thread. Functions marked "either thread" may also be called by the thread that lays
// out pages, while the GUI thread waits for it.
class CZadevePrintDocument : public QObject, public CPrintDocumentWithGuiWizard
{
    Q_OBJECT
public:
    // The host, and the login that the shown user follows, must outlive the document.
    CZadevePrintDocument(CAgendaReportHost& host, const CShowedUser& shown);
    ~CZadevePrintDocument() override;

    QCString GetName() const override { return m_name; }
    void SetName(const QString& name) override { m_name = name; }

    CAgendaReportHost& GetHost() const { return m_host; }
    CPrintedItemPool& GetItems() { return m_items; }
    // Returns the data of the user who was shown when the command began, from the local store without a download. They
    // must not be kept while events are handled. Returns null once the document has been abandoned.
    std::unique_ptr<CUserData> GetShownUserData() const;

    // Either thread may read the choice. It is set before the report is loaded.
    const CPrintChoice& GetChoice() const { return m_choice; }
    void SetChoice(CPrintChoice choice) { m_choice = std::move(choice); }

    // Either thread may call these. They return the user's agenda for the chosen period, which is downloaded and copied
    // when it is first asked for. It is empty for somebody whom the login may not see, and once printing has been
    // cancelled.
    const CPrintedAgenda& GetUserData(const CUserNoQObject& user);
    const CPrintedAgenda& GetStudentData(const CPrintedStudent& student) { return GetUserData(student.user); }
    const CPrintedAgenda& GetTeacherData(const CPrintedTeacher& teacher) { return GetUserData(teacher.user); }

    // These may be called on any thread and return at once. The progress message names the latest page and person.
    void ShowPage(int page);
    void ShowPerson(const QString& name);
    void EndProgress();
    bool IsCancelled() const { return m_isCancelled; }

    // Tells the user, once, why agendas may be incomplete, and waits until that has been seen. Call it at the end of a
    // run: any earlier, the notice would cover the cancel button.
    void ReportMissingData();

    // Call this before the store is cleared: the document reads nothing more from it.
    void Abandon();
    bool IsAbandoned() const { return m_isAbandoned; }

public Q_SLOTS:
    void CancelPrinting() { m_isCancelled = true; }

private:
    // Returns null for somebody whom the login may not see.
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
    // The agendas are keyed by the user's type and id.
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
