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

    // Every "$" as a blank.
    QString GetShownAbbreviation() const;

    // Read when the date changes, and again as long as nobody is found. The students are
    // the store's and get this class as theirs. Valid until the next call.
    const QList<CStudent*>& UpdateStudentsForDate(const QDate& date);

private:
    QQmlListProperty<CStudent> GetQmlStudents();

    QList<CStudent*> m_students;
    QDate m_studentsDate;
};

} // namespace Zadeve
