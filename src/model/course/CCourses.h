#pragma once

#include "model/course/CCourse.h"

namespace Zadeve {

// A list of courses on one date, valid for the period around that date in which the list stays the same. Whoever
// creates the list owns it; the in-memory store owns the courses. Used on the GUI thread.
class CCourses : public QObject, public CValidItemDateAround
{
    Q_OBJECT
    Q_PROPERTY(QQmlListProperty<Zadeve::CCourse> qmlList READ GetQmlList CONSTANT)
public:
    explicit CCourses(const COleDateTime& around = {}, QObject* parent = nullptr)
        : QObject(parent), CValidItemDateAround(around)
    {
    }

    const QList<CCourse*>& GetCourses() const { return m_courses; }
    // Appends the course and narrows the list's period to the course's validity.
    void Add(CCourse* course);
    void RemoveAt(int index) { m_courses.removeAt(index); }

private:
    QQmlListProperty<CCourse> GetQmlList() { return {this, &m_courses}; }

    QList<CCourse*> m_courses;
};

} // namespace Zadeve
