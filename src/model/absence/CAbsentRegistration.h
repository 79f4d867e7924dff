#pragma once

#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

// The attendance of one student in one lesson. Owned by the lesson's CAbsentRegistrationModel. Used on the GUI thread.
class CAbsentRegistration : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CAbsentType* type READ GetType WRITE SetType NOTIFY TypeChanged)
    Q_PROPERTY(Zadeve::CStudent* student READ GetStudent CONSTANT)
public:
    explicit CAbsentRegistration(QObject* parent = nullptr) : QObject(parent) {}

    CAbsentType* GetType() const;
    void SetType(Zadeve::CAbsentType* type);
    CStudent* GetStudent() const;

    const CAbsentRegistrationRow& GetRow() const { return m_row; }
    // Lets backends and the lesson's model fill the row directly. This emits no signal.
    CAbsentRegistrationRow& RawRow() { return m_row; }

Q_SIGNALS:
    void TypeChanged();

private:
    CAbsentRegistrationRow m_row;
};

} // namespace Zadeve
