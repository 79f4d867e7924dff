#include "model/info/CInfoModelForDay.h"

#include "model/info/CInfo.h"

namespace Zadeve {

CInfoModelForDay::CInfoModelForDay(QObject* parent) : QAbstractListModel(parent)
{
    // BODY
}

int CInfoModelForDay::rowCount(const QModelIndex& parent) const { return parent.isValid() ? 0 : m_rows.size(); }

QVariant CInfoModelForDay::data(const QModelIndex& index, int role) const
{
    return role == ModelData && index.isValid() ? QVariant::fromValue(m_rows.at(index.row())) : QVariant();
}

QHash<int, QByteArray> CInfoModelForDay::roleNames() const
{
    return {{Display, "display"}, {ModelData, "modelData"}};
}

void CInfoModelForDay::SetDate(const QDate& date)
{
    if (date == m_date)
        return;
    m_date = date;
    Refresh();
}

void CInfoModelForDay::SetCourseID(int courseID)
{
    if (courseID == m_courseID)
        return;
    m_courseID = courseID;
    Refresh();
}

void CInfoModelForDay::Refresh()
{
    // BODY
}

} // namespace Zadeve
