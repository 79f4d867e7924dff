#pragma once

#include "model/base/CListModel.h"
#include "model/info/CInfoStudentTargetModel.h"

namespace Zadeve {

class CInfoStudentTargetModelClasses;

// The grade levels of the info's school year, each with a model of its classes.
class CInfoStudentTargetModelLeerjaars : public CListModel
{
    Q_OBJECT
public:
    enum Roles { Classes = Qt::UserRole };

    CInfoStudentTargetModelLeerjaars(CInfo* info, const CShownStudents& shownStudents, QObject* parent);

    QVariant data(const QModelIndex& index, int role) const override;

protected:
    int CountRows() const override;

private:
    // The models of the grade levels are children of this model.
    QList<CInfoStudentTargetModelClasses*> m_rows;
};

} // namespace Zadeve
