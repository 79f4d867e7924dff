#pragma once

#include "sample-school/school/Viewer.h"
#include "sample-school/service/Accounts.h"
#include "sample-school/service/UploadedRows.h"

#include <QHash>

// Makes the personal tables as a planner gets them for a viewer's agenda: the rows that the school generates, with
// uploaded rows replacing generated ones that have the same key.
class Agenda
{
public:
    // Both must outlive this object.
    Agenda(const SchoolTables& school, const UploadedRows& uploads);

    static bool IsPersonal(int table);
    // The account is the one that signed in on the planner.
    Rows RowsOf(const Table& table, const Viewer& viewer, const Account& account);
    // Has to be told which infos go out to a planner, because they may be fewer than RowsOf returned.
    void NoteSentInfos(const Rows& infos);
    // The links of all infos of the school; they are the same for every viewer.
    Rows LinkRows() const;

private:
    // Returns the infos of the viewer's courses, of the whole school and of all uploads, also those that the viewer may
    // not see.
    QVector<InfoEntry> InfosAround(const Viewer& viewer) const;
    QVector<InfoEntry> InfosOf(const Viewer& viewer) const;
    void PutUploadsIn(QVector<InfoEntry>& entries) const;
    Rows InfoRows(const Viewer& viewer, const Account& account);
    // Returns since when nobody but this account has read the student's agenda.
    QString GetReadingSince(int student, const Account& account);
    bool IsPrivate(const InfoEntry& entry) const;
    // True when the info can stand in an agenda that the account's planner shows.
    bool IsShownTo(const Account& account, const InfoEntry& entry) const;
    Rows InfoColorRows(const Viewer& viewer) const;
    Rows CourseColorRows(const Viewer& viewer) const;
    Rows DefaultInfoRows(const Viewer& viewer) const;

    const SchoolTables& m_school;
    const UploadedRows& m_uploads;
    Infos m_infos;
    // Who has read each student's agenda last, and since when nobody else has.
    struct Reading
    {
        QString userName;
        QString since;
    };
    QHash<int, Reading> m_readings;
    // When each info last went out as a deleted one, by its id.
    QHash<QString, QString> m_withdrawals;
};
