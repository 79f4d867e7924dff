#pragma once

#include "model/base/CListModel.h"

namespace Zadeve {

class CCourse;
class CStudent;

// The students of all classes of a course on the store's current date. Belongs to the
// course, its parent.
class CCourseStudentModel : public CListModel
{
    Q_OBJECT
public:
    enum Roles { StudentID = ModelData + 1 };

    explicit CCourseStudentModel(CCourse* course);

    QVariant data(const QModelIndex& index, int role) const override;

    // Null for a row past the end.
    CStudent* StudentAt(int row) const;

    // The course calls these before and after it changes the student lists of its classes.
    void BeginReload() { beginResetModel(); }
    void EndReload() { endResetModel(); }

protected:
    int CountRows() const override;

private:
    CCourse* const m_course;
};

} // namespace Zadeve
