#pragma once

#include "model/backend/CStudentCourseScheduleBackend.h"
#include "model/base/CListModel.h"

#include <QPointer>

namespace Zadeve {

class CStudentCourseScheduleModelCourseClass;

// Lets a teacher choose which students follow a lesson, and how far that choice reaches. There is a row for each class
// of the course, each with a model of its students. Checks only change the models until save writes them. The model is
// a child of its hour. Used on the GUI thread.
class CStudentCourseScheduleModel : public CListModel
{
    Q_OBJECT
    Q_PROPERTY(bool applyToAllSchedules READ IsApplyToAllSchedules NOTIFY ApplyModeChanged)
    Q_PROPERTY(ApplyMode applyMode READ GetApplyMode WRITE SetApplyMode NOTIFY ApplyModeChanged)
    Q_PROPERTY(bool overwriteCourseSchedules READ IsOverwriteCourseSchedules WRITE SetOverwriteCourseSchedules NOTIFY
            OverwriteCourseSchedulesChanged)
    Q_PROPERTY(bool isCourseCancelled READ IsCourseCancelled NOTIFY Changed)
public:
    enum class ApplyMode : quint8 {
        // The choice applies to all hours of the course from the lesson's day on.
        Course,
        // The choice applies to this hour in every week from the lesson's day on.
        Hour,
        // The choice applies to this lesson alone.
        Once
    };
    Q_ENUM(ApplyMode)

    CStudentCourseScheduleModel(CCourseHour* courseHour, const QDate& date, QObject* parent = nullptr);

    QVariant data(const QModelIndex& index, int role) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;

    bool IsApplyToAllSchedules() const { return m_applyMode == ApplyMode::Course; }
    ApplyMode GetApplyMode() const { return m_applyMode; }
    void SetApplyMode(ApplyMode mode);
    // When true, saving in mode Course also ends the choices that were made for single hours.
    bool IsOverwriteCourseSchedules() const { return m_isOverwriteCourseSchedules; }
    void SetOverwriteCourseSchedules(bool overwrite);
    // True when the course has students and none of them follows the lesson.
    bool IsCourseCancelled() const;

    // Reads the stored choice anew.
    Q_INVOKABLE void update();
    // Writes the whole choice or nothing, and returns false when it failed. After a successful save every model of the
    // course reads the choice anew.
    Q_INVOKABLE [[nodiscard]] bool save();
    Q_INVOKABLE void checkAllStudents();
    Q_INVOKABLE void checkNoStudents();

    // Called by the model of a class when its check state changed.
    void CheckStateChanged(const CStudentCourseScheduleModelCourseClass* courseClass);

Q_SIGNALS:
    void ApplyModeChanged();
    void OverwriteCourseSchedulesChanged();
    void Changed();

protected:
    int CountRows() const override;

private:
    void OnStudentCourseScheduleChanged();
    void TellRows(int first, int last);
    // The models of the classes with their students, which are read on first use.
    const QList<CStudentCourseScheduleModelCourseClass*>& GetClasses() const;

    // Reads the stored rows that apply to the lesson, and returns the mode that they amount to.
    ApplyMode ReadRows(CStudentCourseScheduleBackend::Rows& rows) const;
    bool IsOnlyAroundDate(const CStudentCourseSchedule& row) const;

    // Classes without students don't count in these two.
    bool IsNobodyChecked() const { return !HasStudentChecked(true); }
    bool IsEverybodyChecked() const { return !HasStudentChecked(false); }
    bool HasStudents() const;
    bool HasStudentChecked(bool isChecked) const;

    // Writes the choice within the transaction that save began.
    [[nodiscard]] bool WriteChoice(const CCourseOrID& course) const;
    // Ends the stored choice without writing a new one, so that everybody follows the course again.
    [[nodiscard]] bool CloseChoice(CStudentCourseScheduleBackend& backend, const CCourseOrID& course) const;
    [[nodiscard]] bool SaveStudents(CStudentCourseScheduleBackend& backend, const CStudentCourseSchedule& made) const;
    [[nodiscard]] bool SaveStudent(CStudentCourseScheduleBackend& backend,
        const CStudentCourseScheduleBackend::Rows& rows, CStudentCourseSchedule made, bool isChecked) const;
    [[nodiscard]] bool EndRow(CStudentCourseScheduleBackend& backend, CStudentCourseSchedule row) const;

    const QPointer<CCourseHour> m_courseHour;
    const QDate m_date;
    // The models of the classes are children of this model. Get them with GetClasses when their students matter.
    QList<CStudentCourseScheduleModelCourseClass*> m_classes;
    ApplyMode m_applyMode = ApplyMode::Hour;
    bool m_isOverwriteCourseSchedules = false;
};

} // namespace Zadeve
