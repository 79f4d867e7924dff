#pragma once

#include "agendareport/CAgendaReportHost.h"
#include "agendareport/data/CZadevePrintDocument.h"
#include "report/support/TestReport.h"
#include "store/support/StoreAgenda.h"

class FakeReportHost : public CAgendaReportHost
{
public:
    QString GetCommonDataPath() const override { return common.path(); }
    QString GetUserDataPath() const override { return own.path(); }
    QDate GetCurrentDate() override { return {2024, 10, 7}; }
    bool MaySeeStudentZadeve() const override { return maySeeStudents; }
    Download SynchronizeTables(const Zadeve::CUserNoQObject& user, const QDate& from) override;
    void ReportDownloadFailed() override { Notify("failed"); }
    void ReportStudentsForbidden() override { Notify("forbidden"); }
    void ShowWorkingMessage(const QString& text) override { messages.append(text); }
    void CloseWorkingMessage() override { messages.append("closed"); }

    QTemporaryDir common;
    QTemporaryDir own;
    bool maySeeStudents = true;
    // What happens while an agenda is fetched, and how that ends.
    std::function<Download()> download;
    // Each download is recorded in the form "17/1 2024-10-07".
    QStringList synchronized;
    QStringList notices;
    // What happens while the user reads a notice.
    std::function<void()> whileNotifying;
    QStringList messages;

private:
    void Notify(const QString& notice);
};

using Download = CAgendaReportHost::Download;

// The school of data/school.sql, with Ann signed in.
class PrintedSchool : public StoreAgenda
{
public:
    PrintedSchool();

    // Updates the store as the program does after a download.
    void Reload();

    FakeReportHost reportHost;

private:
    void LoadLists();
};

// A definition over that school, for Monday and Tuesday. " | " stands for the end of a line.
class AgendaReport : public TestReport
{
public:
    // The people are the texts of the wizard's tree.
    AgendaReport(PrintedSchool& school, const QString& text, const QStringList& people);
    ~AgendaReport() override { Close(); }

    // All texts with ", " between them, or the errors.
    QString Texts();

    Zadeve::CZadevePrintDocument document;
    QDate from{2024, 10, 7};
    QDate to{2024, 10, 8};
};
