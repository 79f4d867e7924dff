#pragma once

#include "app/hub/CWebService.h"

#include <QObject>

class CAppData;
class CHubState;
class CUserMessages;
class CWorkerTask;

// The slow half of the hub's steps. Lives on thread B, and so does everything here: it
// opens the database, talks to the web service, and asks the GUI thread for whatever
// touches the agenda's objects.
class CAppDataWorkerDo : public QObject
{
    Q_OBJECT
public:
    CAppDataWorkerDo(CAppData& hub, CHubState& state, CUserMessages& messages, CWebService& service);

    // False when there is no database: the program ends.
    bool LoadData(bool downloadDelayed);
    void UploadTables();
    void DownloadTables();
    // The shown user has been switched to the student before.
    void ShowStudent(int studentID);
    // Fetches the student's agenda for later.
    void DownloadStudent(int studentID);
    void Run(CWorkerTask& task) { task.Run(); }
};
