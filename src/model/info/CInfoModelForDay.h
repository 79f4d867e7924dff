#pragma once

#include "model/base/CListModel.h"
#include "model/info/CBaseInfoFilter.h"
#include "model/info/CInfos.h"

#include <QPointer>
#include <QVector>

namespace Zadeve {

// Lists the infos of one date, for one course or all, which the month calendar shows as dots. It follows the changes of
// the collection and is empty while the user data are not ready. Created by QML. Used on the GUI thread.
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
    // Fills the rows with the collection's infos that are shown on this date.
    void CollectRows();
    void AppendRow(CInfo* info);
    bool IsShown(CInfo* info) const;
    // The row at which the info belongs in the order of the collection.
    int InsertPosition(const CInfo& info) const;
    // Inserts, moves or removes the info's row, whichever its present state needs.
    void UpdateInfo(CInfo* info);
    void InsertRow(CInfo* info);
    void MoveRow(int row);
    void OnDeletedChanged();
    void OnItemsRemoved();

    QDate m_date;
    int m_courseID = CourseIDNull;
    // The collection owns these infos.
    QVector<CInfo*> m_rows;
    QPointer<CInfos> m_infos;
    QPointer<CBaseInfoFilter> m_filter;
};

} // namespace Zadeve
