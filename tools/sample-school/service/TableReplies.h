#pragma once

#include "sample-school/service/Accounts.h"
#include "sample-school/service/Agenda.h"
#include "sample-school/transport/HttpMessages.h"

// Answers the requests for tables.
class TableReplies
{
public:
    // Both must outlive this object.
    TableReplies(const SchoolTables& school, const UploadedRows& uploads);

    // The name of the connection that a table has to be asked for at; empty for a table
    // that doesn't exist.
    static QString ConnectionOf(int table);

    HttpReply Answer(const Account& account, const RequestText& request, const QUrl& url);

private:
    Person PersonAskedFor(const Account& account, const RequestText& request, const QUrl& url) const;
    Rows RowsOf(const Table& table, const Account& account, const Person& person);
    HttpReply Catalogue(const QString& lastRead) const;

    const SchoolTables& m_school;
    const UploadedRows& m_uploads;
    Agenda m_agenda;
};
