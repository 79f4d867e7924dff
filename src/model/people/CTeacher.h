#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

// A teacher of the school. Owned by the in-memory store.
class CTeacher : public QObject, public CExpressionTypedRoot, public CTeacherRow
{
    Q_OBJECT
    Q_PROPERTY(QString name READ GetName CONSTANT)
public:
    explicit CTeacher(QObject* parent = nullptr) : QObject(parent) {}

    QString GetName() const { return name; }
};

} // namespace Zadeve
