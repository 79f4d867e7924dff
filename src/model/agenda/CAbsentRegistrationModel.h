#pragma once

#include "model/absence/CAbsentRegistration.h"
#include "model/base/CListModel.h"

#include <QPointer>

#include <memory>
#include <optional>
#include <vector>

namespace Zadeve {

class CHour;

// The attendance of one hour, with a registration for each student. Choices stay in memory until save writes them and
// asks for an upload. The model is a child of its hour and the parent of its registrations. Used on the GUI thread.
//
// Registrations are stored by course and time, not by hour. A lesson shows all that were registered during it. An hour
// without a lesson only shows the rows that it saved itself or that stood at its start when the day created it, and it
// never writes to a time at which another hour of the course has its attendance.
class CAbsentRegistrationModel : public CListModel
{
    Q_OBJECT
    Q_PROPERTY(bool isSubmitted READ IsSubmitted NOTIFY IsSubmittedChanged)
public:
    // The course hour and the hour may be null.
    CAbsentRegistrationModel(CCourse* course, CCourseHour* courseHour, const COleDateTime& start,
        const COleDateTime& end, CHour* hour = nullptr);

    QVariant data(const QModelIndex& index, int role) const override;

    // True once stored registrations of this hour were found or written.
    bool IsSubmitted() const { return m_isSubmitted; }
    // For an hour without a lesson, true when its own registrations are stored at that time.
    bool IsStoredAt(const COleDateTime& time) const { return m_storedAt == time; }

    // Reads students and registrations anew.
    Q_INVOKABLE void update();
    Q_INVOKABLE void setTypeForAll(Zadeve::CAbsentType* type);
    // Writes all registrations or none. False when the write failed, or when another hour of the course already has its
    // attendance at this start.
    Q_INVOKABLE [[nodiscard]] bool save();

    // Called when the hour moved. Its stored registrations move along, unless another hour has its attendance at the
    // new start, and unsaved choices are dropped. False when the moved rows couldn't be written.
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
    // Reads the stored registrations that belong to this hour; those at its start come first.
    Registrations LoadOwn();
    bool IsStartOfOtherHour() const;
    bool IsStartFree();
    // Gives the registrations this hour's start as their time, without writing them.
    QList<CAbsentRegistration*> MoveToStart(const Registrations& registrations) const;
    // Writes all the registrations or none, and asks for an upload.
    [[nodiscard]] bool Write(const QList<CAbsentRegistration*>& registrations);
    // The students who follow the lesson, in the order of their classes.
    QList<CStudent*> FindStudents() const;
    // The students chosen for that course hour, or for the whole course when the hour is null.
    QList<CStudent*> FindChosenStudents(const CCourseHour* hour) const;
    // Removes students who have left the course. This only applies when one of its classes has its own student list.
    void FilterStudents(QList<CStudent*>& students) const;
    // Gives each student a row: the first stored registration of that student, or else a new one.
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
