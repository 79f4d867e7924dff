#pragma once

#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

// The colour that a user gave a course. Owned by the user's data. Used on the GUI thread.
class CCourseColor : public QObject, public CModifiedItem
{
    Q_OBJECT
    Q_PROPERTY(QColor color READ GetColor WRITE SetColor NOTIFY ColorChanged)
    Q_PROPERTY(bool colorValid READ IsColorValid NOTIFY ColorChanged)
public:
    explicit CCourseColor(QObject* parent = nullptr) : QObject(parent) {}

    QColor GetColor() const { return m_row.color; }
    bool IsColorValid() const { return m_row.color.isValid(); }
    void SetColor(const QColor& color);
    // QML has no colour that means none: its "transparent" would be stored as black.
    Q_INVOKABLE void resetColor() { SetColor({}); }

    const CCourseColorRow& GetRow() const { return m_row; }
    // Lets a backend fill the row directly. This emits no signal and doesn't mark the object as modified.
    CCourseColorRow& RawRow() { return m_row; }

Q_SIGNALS:
    void ColorChanged();

private:
    CCourseColorRow m_row;
};

} // namespace Zadeve
