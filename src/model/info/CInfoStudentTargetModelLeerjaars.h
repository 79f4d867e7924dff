#pragma once

#include "model/info/CInfoStudentTargetModel.h"

#include <QAbstractListModel>

namespace Zadeve {

class CInfoStudentTargetModelClasses;

// The grade levels of the info's school year, each with a model of its classes.
class CInfoStudentTargetModelLeerjaars : public QAbstractListModel
{
    Q_OBJECT
public:
    enum Roles { Display = Qt::DisplayRole, Classes = Qt::UserRole };

    CInfoStudentTargetModelLeerjaars(CInfo* info, const CShownStudents& shownStudents, QObject* parent);

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

private:
    // Children.
    QList<CInfoStudentTargetModelClasses*> m_rows;
};

} // namespace Zadeve
