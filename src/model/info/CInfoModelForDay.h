#pragma once

#include "model/base/CListModel.h"
#include "model/info/CBaseInfoFilter.h"
#include "model/info/CInfos.h"

#include <QPointer>
#include <QVector>

namespace Zadeve {

// The infos of one date, of one course or all: the dots of the month calendar. Empty
// while the user's data aren't ready; follows the collection. Made by QML. GUI thread.
class CInfoModelForDay : public CListModel
{
    Q_OBJECT
    Q_PROPERTY(QDate date READ GetDate WRITE SetDate NOTIFY DateChanged)
    Q_PROPERTY(int courseID READ GetCourseID WRITE SetCourseID NOTIFY CourseChanged)
public:
    enum NoCourse { CourseIDNull = NoID };
    Q_ENUM(NoCourse)

    explicit CInfoModelForDay(QObject* parent = nullptr);

    QVariant data(const QModelIndex& index, int role) const override;

    QDate GetDate() const { return m_date; }
    void SetDate(const QDate& date);
    int GetCourseID() const { return m_courseID; }
    void SetCourseID(int courseID);

Q_SIGNALS:
    void DateChanged();
    void CourseChanged();

protected:
    int CountRows() const override;

private:
    void Refresh();
    void Listen(CInfos* infos);
    // What the day has of the collection.
    void CollectRows();
    void AppendRow(CInfo* info);
    bool IsShown(CInfo* info) const;
    // Behind all rows that come before the info.
    int InsertPosition(const CInfo& info) const;
    // Gives the info its row, moves it there, or takes it away.
    void UpdateInfo(CInfo* info);
    void InsertRow(CInfo* info);
    void MoveRow(int row);
    void OnDeletedChanged();
    void OnItemsRemoved();

    QDate m_date;
    int m_courseID = CourseIDNull;
    // The collection's.
    QVector<CInfo*> m_rows;
    QPointer<CInfos> m_infos;
    QPointer<CBaseInfoFilter> m_filter;
};

} // namespace Zadeve
