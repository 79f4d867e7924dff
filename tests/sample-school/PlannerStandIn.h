#pragma once

#include <QMap>
#include <QProcess>
#include <QSslConfiguration>
#include <QTemporaryDir>

// Runs the sample school and talks to it as a planner does, using the deployment settings that the school wrote. Every
// request blocks until its answer has ended.
class PlannerStandIn
{
public:
    struct Answer
    {
        int status = 0; // 0 when no answer came.
        QByteArray head;
        QByteArray body; // Already unpacked.
        bool isWhole = false;
    };

    PlannerStandIn();
    ~PlannerStandIn();

    // Starts the school. After Stop, it starts again with the state that the first run left.
    bool Start();
    void Stop();

    // Sends a command to the school; true when it says "ok".
    bool Command(const QByteArray& command);

    void SignInAs(const QString& user, const QString& password, const QString& code = {});

    // The values fill the rest of the connection's request format.
    Answer Ask(const QByteArray& connection, const QStringList& values = {}, const QByteArray& tables = {});

    // Sends a request as it stands.
    Answer Exchange(const QByteArray& request) const;

    // What the school answers for a table; "0" leaves a side of the window open.
    QByteArray AskTable(int table, const QString& from = "0", const QString& to = "0", const QString& lastRead = "0",
        const QString& student = {});

    QByteArray StateFile(const QString& name) const;

private:
    QByteArray RequestBody(const QByteArray& connection, const QByteArray& format, const QStringList& values,
        const QByteArray& tables) const;

    QTemporaryDir m_folder;
    QProcess m_school;
    QMap<QByteArray, QByteArray> m_settings;
    QSslConfiguration m_tls;
    QStringList m_login;
};
