#pragma once

#include "model/base/TableRows.h"

namespace Zadeve {

// A class of the grade book with its students on one date. Owned by the in-memory store.
class CKwotelClass : public CKwotelClassRow
{
public:
    // Read when the date changes, and again as long as nobody is found. The students are
    // the store's. Valid until the next call.
    const QList<CStudent*>& GetStudents(const QDate& date);

private:
    QList<CStudent*> m_students;
    QDate m_studentsDate;
};

} // namespace Zadeve
