#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/base/TableRows.h"

#include <QObject>
#include <QQmlListProperty>

namespace Zadeve {

// The part of a class abbreviation that names the grade-book class: up to the first "$".
QString StripDollarSuffix(const QString& abbreviation);

// A class of the timetable with its students on one date. Owned by the in-memory store.
class CClass : public QObject, public CExpressionTypedRoot, public CClassRow
{
    Q_OBJECT
    Q_PROPERTY(QString abbreviation READ GetShownAbbreviation CONSTANT)
    Q_PROPERTY(QQmlListProperty<Zadeve::CStudent> students READ GetQmlStudents)
public:
    explicit CClass(QObject* parent = nullptr) : QObject(parent) {}

    // The abbreviation with every "$" replaced by a blank.
    QString GetShownAbbreviation() const;

    // Returns the students on that date and makes this their class. The list is read again when the date changes or as
    // long as it is empty, and is valid until the next call. The in-memory store owns the students.
    const QList<CStudent*>& UpdateStudentsForDate(const QDate& date);

private:
    QQmlListProperty<CStudent> GetQmlStudents();

    QList<CStudent*> m_students;
    QDate m_studentsDate;
};

} // namespace Zadeve
