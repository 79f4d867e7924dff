#pragma once

#include "model/info/CInfoStudentTargetModel.h"

#include <QAbstractListModel>

namespace Zadeve {

class CInfoStudentTargetModelClass;

// The grade-book classes of one grade level, each with a model of its students.
class CInfoStudentTargetModelClasses : public QAbstractListModel
{
    Q_OBJECT
    Q_PROPERTY(bool preferExpanded READ IsPreferExpanded CONSTANT)
public:
    enum Roles { Display = Qt::DisplayRole, Students = Qt::UserRole };

    CInfoStudentTargetModelClasses(CInfo* info, int leerjaar, const CShownStudents& shownStudents, QObject* parent);

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    int GetLeerjaar() const { return m_leerjaar; }
    bool IsPreferExpanded() const { return m_isPreferExpanded; }

private:
    const int m_leerjaar;
    bool m_isPreferExpanded = false;
    // Children.
    QList<CInfoStudentTargetModelClass*> m_rows;
};

} // namespace Zadeve
