#pragma once

#include "model/absence/CAbsentRegistration.h"
#include "model/base/CListModel.h"

#include <QPointer>

#include <memory>
#include <optional>
#include <vector>

namespace Zadeve {

class CHour;

// The attendance of one lesson: a registration for each student. Nothing is stored
// until save, which writes at once and lets the worker upload. Belongs to its hour, the
// parent; the registrations are its children. GUI thread.
//
// A lesson has what was registered during it. An hour without a lesson only has the rows
// that it saved or that stood at its start when the day made it, and it never writes to
// a time at which another hour of the course has its attendance.
class CAbsentRegistrationModel : public CListModel
{
    Q_OBJECT
    Q_PROPERTY(bool isSubmitted READ IsSubmitted NOTIFY IsSubmittedChanged)
public:
    // The course hour and the hour may be null.
    CAbsentRegistrationModel(CCourse* course, CCourseHour* courseHour, const COleDateTime& start,
        const COleDateTime& end, CHour* hour = nullptr);

    QVariant data(const QModelIndex& index, int role) const override;

    // Registrations of this lesson are stored.
    bool IsSubmitted() const { return m_isSubmitted; }
    // For an hour without a lesson: whether its own rows stand at that time.
    bool IsStoredAt(const COleDateTime& time) const { return m_storedAt == time; }

    // Reads students and registrations anew.
    Q_INVOKABLE void update();
    Q_INVOKABLE void setTypeForAll(Zadeve::CAbsentType* type);
    // False when something couldn't be written, or when the start is another hour's;
    // then nothing was written.
    Q_INVOKABLE [[nodiscard]] bool save();

    // The hour moved: its stored registrations move along, and unsaved choices are dropped.
    // While the start is another hour's, they stay at their last time. False when they
    // couldn't be written.
    [[nodiscard]] bool SetTimes(const COleDateTime& start, const COleDateTime& end);
    void AppendRegistration(std::unique_ptr<CAbsentRegistration> registration);

Q_SIGNALS:
    void IsSubmittedChanged();

protected:
    int CountRows() const override;

private:
    using Registrations = std::vector<std::unique_ptr<CAbsentRegistration>>;

    void Reload();
    void DropRegistrations();
    Registrations LoadStored(const COleDateTime& from, const COleDateTime& to);
    // The stored rows that are this hour's, those at its start first.
    Registrations LoadOwn();
    bool IsStartOfOtherHour() const;
    bool IsStartFree();
    // In memory only.
    QList<CAbsentRegistration*> MoveToStart(const Registrations& registrations) const;
    // Writes all of them or none, and asks for an upload.
    [[nodiscard]] bool Write(const QList<CAbsentRegistration*>& registrations);
    // Who follows the lesson, in the order of the classes.
    QList<CStudent*> FindStudents() const;
    // Without an hour, those of the whole course.
    QList<CStudent*> FindChosenStudents(const CCourseHour* hour) const;
    // Drops who isn't in the course any more, where classes have their own lists.
    void FilterStudents(QList<CStudent*>& students) const;
    // A registration for each student: his first stored one, or a new one.
    void MergeStudents(const QList<CStudent*>& students, Registrations stored);
    std::unique_ptr<CAbsentRegistration> MakeRegistration(CStudent* student) const;
    void SetSubmitted();

    const QPointer<CCourse> m_course;
    const QPointer<CCourseHour> m_courseHour;
    CHour* const m_hour;
    const bool m_isLesson;
    COleDateTime m_start;
    COleDateTime m_end;
    bool m_isPlacedByUser;
    std::optional<COleDateTime> m_storedAt;
    QList<CAbsentRegistration*> m_registrations;
    bool m_isSubmitted = false;
};

} // namespace Zadeve
