#pragma once

#include "model/base/CListModel.h"

#include <QVector>

namespace Zadeve {

class CCourseDay;
class CDay;
class CHour;

// Hours in the order of their start. A day's list owns its hours; the rows of the
// aligned grid only show them. GUI thread.
class CHours : public CListModel
{
    Q_OBJECT
public:
    enum class Owning { No, Yes };

    explicit CHours(Owning owning, QObject* parent = nullptr);
    ~CHours() override;

    QVariant data(const QModelIndex& index, int role) const override;

    const QVector<CHour*>& GetHours() const { return m_hours; }

    // One hour for each course hour that takes place on the day.
    void Fill(const CCourseDay& courseDay, CDay* day);
    // Takes the hour over when the list owns its hours.
    void Add(CHour* hour);
    void Append(CHour* hour);
    // Takes the hour out without ending it.
    void Remove(CHour* hour);
    // Behind all hours that start no later. An hour without start first gets one.
    int InsertPosition(CHour* hour) const;
    // Moves the hour when its start is out of order; false when it stayed.
    bool Reposition(CHour* hour);
    void Clear();

protected:
    int CountRows() const override;

private:
    QVector<CHour*> TakeAll();
    void Insert(int row, CHour* hour);
    CHour* Own(CHour* hour);
    bool IsInOrder(int row) const;

    QVector<CHour*> m_hours;
    const Owning m_owning;
};

} // namespace Zadeve
