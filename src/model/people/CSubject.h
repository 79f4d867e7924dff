#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

// A subject that the school teaches. Owned by the in-memory store.
class CSubject : public QObject, public CExpressionTypedRoot, public CSubjectRow
{
    Q_OBJECT
    Q_PROPERTY(QString name READ GetName CONSTANT)
public:
    explicit CSubject(QObject* parent = nullptr) : QObject(parent) {}

    QString GetName() const { return name; }
};

} // namespace Zadeve
