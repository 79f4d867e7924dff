#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

// One object a student, owned by the in-memory store; lists hold pointers to it.
class CStudent : public QObject, public CExpressionTypedRoot, public CStudentRow
{
    Q_OBJECT
    Q_PROPERTY(int id READ GetID CONSTANT)
    Q_PROPERTY(QString name READ GetName CONSTANT)
    Q_PROPERTY(QString firstName READ GetFirstName CONSTANT)
public:
    explicit CStudent(QObject* parent = nullptr) : QObject(parent) {}

    int GetID() const { return id; }
    QString GetName() const { return name; }
    QString GetFirstName() const { return firstName; }

    // "Name FirstName", and the same with the class in brackets, as lists show them.
    QString GetFullName() const;
    QString GetFullNameWithClass() const;

    // The timetable class, set by the lists that find a student through a class.
    CClassOrID schoolClass;
};

} // namespace Zadeve
