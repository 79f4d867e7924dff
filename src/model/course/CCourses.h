#pragma once

#include "model/course/CCourse.h"

namespace Zadeve {

// Courses on one date, valid for the period around it in which the list stays the same.
// Belongs to its maker; the courses are the store's. GUI thread.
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
    // Narrows the period to the course's.
    void Add(CCourse* course);
    void RemoveAt(int index) { m_courses.removeAt(index); }

private:
    QQmlListProperty<CCourse> GetQmlList() { return {this, &m_courses}; }

    QList<CCourse*> m_courses;
};

} // namespace Zadeve
