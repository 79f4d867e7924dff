#pragma once

#include "model/agenda/CHours.h"
#include "model/base/CListModel.h"

#include <QPointer>

namespace Zadeve {

// A day's hours in rows of half an hour, so that the week view can put those of all days
// side by side. Follows the day's list. The rows only show the hours, and stay when they
// are empty. Made by QML. GUI thread.
class CAlignedHours : public CListModel
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CHours* source READ GetSource WRITE SetSource NOTIFY SourceChanged)
public:
    enum Roles { AlignIndex = ModelData + 1 };

    explicit CAlignedHours(QObject* parent = nullptr);

    QVariant data(const QModelIndex& index, int role) const override;

    CHours* GetSource() const { return m_source; }
    void SetSource(Zadeve::CHours* source);

Q_SIGNALS:
    void SourceChanged();

protected:
    int CountRows() const override;

private:
    struct CRow
    {
        // The half hour of the day, 0 to 47.
        int slot;
        // A child of the grid.
        CHours* hours;
    };

    void FillRows();
    void ClearRows();
    // Makes the row when it is missing.
    int RowForHour(CHour* hour);
    int RowForSlot(int slot);
    int InsertRow(int position, int slot);
    // Null for an hour that isn't shown.
    CHours* FindRowOf(CHour* hour) const;

    void OnRowsInserted(const QModelIndex& parent, int first, int last);
    void OnRowsAboutToBeMoved(const QModelIndex& parent, int start, int end);
    void OnRowsAboutToBeRemoved(const QModelIndex& parent, int first, int last);

    QPointer<CHours> m_source;
    // By slot; each slot once.
    QVector<CRow> m_rows;
};

} // namespace Zadeve
