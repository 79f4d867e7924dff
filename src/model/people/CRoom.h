#pragma once

#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

// A room of the school. Owned by the in-memory store.
class CRoom : public QObject, public CRoomRow
{
    Q_OBJECT
    Q_PROPERTY(QString name READ GetName CONSTANT)
    Q_PROPERTY(QString abbreviation READ GetAbbreviation CONSTANT)
public:
    explicit CRoom(QObject* parent = nullptr) : QObject(parent) {}

    QString GetName() const { return name; }
    QString GetAbbreviation() const { return abbreviation; }
};

} // namespace Zadeve
