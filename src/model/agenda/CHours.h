#pragma once

#include "model/base/CListModel.h"

#include <QVector>

namespace Zadeve {

class CCourseDay;
class CDay;
class CHour;

// A list of hours in the order of their start. A day's list owns its hours; the lists in CAlignedHours don't. Used on
// the GUI thread.
class CHours : public CListModel
{
    Q_OBJECT
public:
    enum class Owning { No, Yes };

    explicit CHours(Owning owning, QObject* parent = nullptr);
    ~CHours() override;

    QVariant data(const QModelIndex& index, int role) const override;

    const QVector<CHour*>& GetHours() const { return m_hours; }

    // Replaces the contents with an hour for each course hour that takes place on the day.
    void Fill(const CCourseDay& courseDay, CDay* day);
    // Add inserts by start, Append at the end. An owning list takes ownership of the hour.
    void Add(CHour* hour);
    void Append(CHour* hour);
    // Takes the hour out of the list without deleting it.
    void Remove(CHour* hour);
    // The row behind all hours that start no later than this hour.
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
