#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

// A student of the school. The in-memory store owns one object for each student; lists hold pointers to it.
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

    // GetFullName gives "Name FirstName"; GetFullNameWithClass adds the class in brackets.
    QString GetFullName() const;
    QString GetFullNameWithClass() const;

    // The timetable class, set by the lists that find a student through a class.
    CClassOrID schoolClass;
};

} // namespace Zadeve
