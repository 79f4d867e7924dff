#pragma once

#include "model/base/CListModel.h"
#include "model/info/CInfoStudentTargetModel.h"

namespace Zadeve {

class CInfoStudentTargetModelClass;

// The grade-book classes of one grade level, each with a model of its students.
class CInfoStudentTargetModelClasses : public CListModel
{
    Q_OBJECT
    Q_PROPERTY(bool preferExpanded READ IsPreferExpanded CONSTANT)
public:
    enum Roles { Students = Qt::UserRole };

    CInfoStudentTargetModelClasses(CInfo* info, int leerjaar, const CShownStudents& shownStudents, QObject* parent);

    QVariant data(const QModelIndex& index, int role) const override;

    int GetLeerjaar() const { return m_leerjaar; }
    bool IsPreferExpanded() const { return m_isPreferExpanded; }

protected:
    int CountRows() const override;

private:
    const int m_leerjaar;
    bool m_isPreferExpanded = false;
    // The models of the classes are children of this model.
    QList<CInfoStudentTargetModelClass*> m_rows;
};

} // namespace Zadeve
