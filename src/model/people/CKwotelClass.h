#pragma once

#include "model/base/TableRows.h"

namespace Zadeve {

// A class of the school's grade book (Kwotel), with its students on one date. Owned by the in-memory store.
class CKwotelClass : public CKwotelClassRow
{
public:
    // The list is read again when the date changes or as long as it is empty, and is valid until the next call. The
    // in-memory store owns the students.
    const QList<CStudent*>& GetStudents(const QDate& date);

private:
    QList<CStudent*> m_students;
    QDate m_studentsDate;
};

} // namespace Zadeve
