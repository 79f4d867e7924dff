#pragma once

#include "sample-school/school/SchoolTables.h"
#include "sample-school/service/UploadedRows.h"

#include <QMap>

// Tests that were planned outside the agenda. Asking for them puts two in the teacher's
// coming lessons, and the reply says that the work is finished. A planner that lost this reply
// checks later; its first check finds the work unfinished, so that it meets both answers.
class ExternalAssignments
{
public:
    // Both must outlive this object.
    ExternalAssignments(const SchoolTables& school, UploadedRows& uploads);

    QByteArray Start(int teacher);
    QByteArray Check(int teacher);

private:
    Rows MakeTests(int teacher) const;

    const SchoolTables& m_school;
    UploadedRows& m_uploads;
    QMap<int, int> m_checksLeft; // By teacher, how many checks will still be told "not finished".
};
