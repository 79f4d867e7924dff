#pragma once

#include <QAbstractListModel>

namespace Zadeve {

class CCourse;
class CStudent;

// The students of all classes of a course on the store's current date. Belongs to the
// course, its parent.
class CCourseStudentModel : public QAbstractListModel
{
    Q_OBJECT
public:
    enum Roles { Display = Qt::DisplayRole, ModelData = Qt::UserRole, StudentID };

    explicit CCourseStudentModel(CCourse* course);

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    // Null past the end.
    CStudent* StudentAt(int row) const;

    // Around a change of the students lists.
    void BeginReload() { beginResetModel(); }
    void EndReload() { endResetModel(); }

private:
    CCourse* const m_course;
};

} // namespace Zadeve
