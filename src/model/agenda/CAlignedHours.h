#pragma once

#include "model/agenda/CHours.h"
#include "model/base/CListModel.h"

#include <QPointer>

namespace Zadeve {

// Groups a day's hours into rows of half an hour, so that the week view can put the hours of all days side by side. It
// follows the changes of the day's list and doesn't own the hours; a row stays when it becomes empty. Created by QML.
// Used on the GUI thread.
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
        // The hours that start in this half hour. The list is a child of this model.
        CHours* hours;
    };

    void FillRows();
    void ClearRows();
    // Both return the index of the row, and insert the row when it is missing.
    int RowForHour(CHour* hour);
    int RowForSlot(int slot);
    int InsertRow(int position, int slot);
    // The list of the row that holds the hour; null when no row does.
    CHours* FindRowOf(CHour* hour) const;

    void OnRowsInserted(const QModelIndex& parent, int first, int last);
    void OnRowsAboutToBeMoved(const QModelIndex& parent, int start, int end);
    void OnRowsAboutToBeRemoved(const QModelIndex& parent, int first, int last);

    QPointer<CHours> m_source;
    // The rows are sorted by slot, and no slot has two.
    QVector<CRow> m_rows;
};

} // namespace Zadeve
