#pragma once

#include "sample-school/service/ExternalAssignments.h"
#include "sample-school/service/Faults.h"
#include "sample-school/service/Secrets.h"
#include "sample-school/service/TableReplies.h"
#include "sample-school/transport/RequestHandler.h"

#include <QFile>

// The school's web service. It reads a request as strictly as the planner has to write it, checks who asks, has the
// request answered, and spoils the answer when a fault was asked for. Each request leaves a line in the file
// "requests.log" of the state folder: time, connection, status with faults, address and text, between tabs.
class Service : public RequestHandler
{
public:
    // Throws std::runtime_error when the data or the state can't be read.
    Service(const QString& dataFolder, const QString& stateFolder);

    const Secrets& Keys() const { return m_secrets; }
    const Account& SampleTeacher() const { return m_accounts.SampleTeacher(); }

    // Adds a fault in the form that Faults describes; false when the text isn't understood.
    bool Fail(const QString& fault) { return m_faults.Add(fault); }

    // Offers an installer to planners of an older version; an empty path offers none.
    void OfferInstaller(const QString& path, const QString& version);

    std::optional<HttpReply> Refuse(const HttpRequest& request) override;
    HttpReply Answer(const HttpRequest& request) override;

private:
    struct Request
    {
        const HttpRequest& http;
        RequestText text;
        QByteArray tableFile;
        const Account* account;
    };

    struct Connection
    {
        const char* name; // The name in the deployment settings.
        const char* key;
        HttpReply (Service::*answer)(const Request&);
        bool needsLogin;
        bool mayPack;
    };
    static const Connection Connections[];

    static const Connection* FindConnection(const HttpRequest& request);
    HttpReply AnswerAt(const Connection& connection, const HttpRequest& http, Request& request);
    HttpReply AnswerSignIn(const Request& request);
    HttpReply AnswerTable(const Request& request);
    HttpReply AnswerInstaller(const Request& request);
    HttpReply AnswerPhoto(const Request& request);
    HttpReply AnswerUpload(const Request& request);
    HttpReply AnswerExternal(const Request& request);

    void Pack(const Connection& connection, const Request& request, HttpReply& reply);
    void Spoil(const Connection& connection, const Request& request, HttpReply& reply);
    void Log(const QByteArray& connection, const HttpRequest& http, int status, const QByteArray& text);

    Secrets m_secrets;
    SchoolTables m_school;
    Accounts m_accounts;
    UploadedRows m_uploads;
    TableReplies m_tables;
    ExternalAssignments m_external;
    Faults m_faults;
    QString m_installer;
    QString m_installerVersion;
    QFile m_log;
};
