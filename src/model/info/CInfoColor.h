#pragma once

#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

// The colour that a user gave an info, and when he read it. Belongs to the info, its parent. Used on the GUI thread.
class CInfoColor : public QObject, public CModifiedItem
{
    Q_OBJECT
    Q_PROPERTY(QColor color READ GetColor CONSTANT)
    Q_PROPERTY(bool colorValid READ IsColorValid CONSTANT)
public:
    explicit CInfoColor(QObject* parent = nullptr) : QObject(parent) {}

    QColor GetColor() const { return m_row.color; }
    bool IsColorValid() const { return m_row.color.isValid(); }
    void SetColor(const QColor& color);

    bool IsRead() const { return !m_row.readDate.IsNull(); }
    // Sets the read date to now, or clears it.
    void SetRead(bool isRead);
    void SetReadDate(const COleDateTime& date);

    const CInfoColorRow& GetRow() const { return m_row; }
    // Lets a backend fill the row directly. This emits no signal and doesn't mark the object as modified.
    CInfoColorRow& RawRow() { return m_row; }

Q_SIGNALS:
    void ColorChanged();
    void ReadDateChanged();

private:
    void Mark();

    CInfoColorRow m_row;
};

} // namespace Zadeve
