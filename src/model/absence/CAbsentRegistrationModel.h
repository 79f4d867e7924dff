#pragma once

#include "model/absence/CAbsentRegistration.h"

#include <QAbstractListModel>
#include <QPointer>

#include <memory>

namespace Zadeve {


// The attendance of one lesson: a registration for each student. Nothing is stored
// until save, which writes at once and lets the worker upload. Belongs to its hour, the
// parent; the registrations are its children. GUI thread.
class CAbsentRegistrationModel : public QAbstractListModel
{
    Q_OBJECT
    Q_PROPERTY(bool isSubmitted READ IsSubmitted NOTIFY IsSubmittedChanged)
public:
    enum Roles { Display = Qt::DisplayRole, ModelData = Qt::UserRole };

    // The course hour may be null.
    CAbsentRegistrationModel(CCourse* course, CCourseHour* courseHour, const COleDateTime& start, const COleDateTime& end, QObject* parent = nullptr);

    int rowCount(const QModelIndex& parent = {}) const override;
    QVariant data(const QModelIndex& index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    // Registrations of this lesson are stored.
    bool IsSubmitted() const { return m_isSubmitted; }

    // Reads students and registrations anew.
    Q_INVOKABLE void update();
    Q_INVOKABLE void setTypeForAll(Zadeve::CAbsentType* type);
    // False when something couldn't be written; then nothing was.
    Q_INVOKABLE bool save();

    // The lesson moved: stored registrations move along.
    void SetTimes(const COleDateTime& start, const COleDateTime& end);
    void AppendRegistration(std::unique_ptr<CAbsentRegistration> registration);

Q_SIGNALS:
    void IsSubmittedChanged();

private:
    void Reload();
    void DropRegistrations();
    // Who follows the lesson, in the order of the classes.
    QList<CStudent*> FindStudents() const;
    // Without an hour, those of the whole course.
    QList<CStudent*> FindChosenStudents(const CCourseHour* hour) const;
    // Drops who isn't in the course any more, where classes have their own lists.
    void FilterStudents(QList<CStudent*>& students) const;
    // A registration for each student: the stored one, taken out of that list, or a new one.
    void MergeStudents(const QList<CStudent*>& students, QList<CAbsentRegistration*>& stored);
    std::unique_ptr<CAbsentRegistration> MakeRegistration(CStudent* student) const;
    void SetSubmitted();

    const QPointer<CCourse> m_course;
    const QPointer<CCourseHour> m_courseHour;
    COleDateTime m_start;
    COleDateTime m_end;
    QList<CAbsentRegistration*> m_registrations;
    bool m_isSubmitted = false;
};

} // namespace Zadeve
