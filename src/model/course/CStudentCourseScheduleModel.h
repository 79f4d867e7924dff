#pragma once

#include "model/backend/CStudentCourseScheduleBackend.h"
#include "model/base/CListModel.h"

#include <QPointer>

namespace Zadeve {

class CStudentCourseScheduleModelCourseClass;

// Which students follow one lesson, and how far a change reaches: a row for each class
// of the course, each with a model of its students. Checks change the models alone;
// save writes them. Belongs to its hour, the parent. GUI thread.
class CStudentCourseScheduleModel : public CListModel
{
    Q_OBJECT
    Q_PROPERTY(bool applyToAllSchedules READ IsApplyToAllSchedules NOTIFY ApplyModeChanged)
    Q_PROPERTY(ApplyMode applyMode READ GetApplyMode WRITE SetApplyMode NOTIFY ApplyModeChanged)
    Q_PROPERTY(bool overwriteCourseSchedules READ IsOverwriteCourseSchedules WRITE SetOverwriteCourseSchedules NOTIFY OverwriteCourseSchedulesChanged)
    Q_PROPERTY(bool isCourseCancelled READ IsCourseCancelled NOTIFY Changed)
public:
    enum class ApplyMode : quint8 {
        // All hours of the course from the lesson's day on.
        Course,
        // This hour, every week from then on.
        Hour,
        // This lesson alone.
        Once
    };
    Q_ENUM(ApplyMode)

    CStudentCourseScheduleModel(CCourseHour* courseHour, const QDate& date, QObject* parent = nullptr);

    QVariant data(const QModelIndex& index, int role) const override;
    bool setData(const QModelIndex& index, const QVariant& value, int role) override;

    bool IsApplyToAllSchedules() const { return m_applyMode == ApplyMode::Course; }
    ApplyMode GetApplyMode() const { return m_applyMode; }
    void SetApplyMode(ApplyMode mode);
    // In mode Course: ends the choices made for single hours too.
    bool IsOverwriteCourseSchedules() const { return m_isOverwriteCourseSchedules; }
    void SetOverwriteCourseSchedules(bool overwrite);
    // Nobody follows the lesson. Classes without students don't count.
    bool IsCourseCancelled() const;

    // Reads the stored choice anew.
    Q_INVOKABLE void update();
    // False when something couldn't be written; then nothing was. Every model of the
    // course reads the choice anew.
    Q_INVOKABLE [[nodiscard]] bool save();
    Q_INVOKABLE void checkAllStudents();
    Q_INVOKABLE void checkNoStudents();

    // A class model tells that its check state changed.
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

    // The rows behind the lesson, and how far they reach.
    ApplyMode ReadRows(CStudentCourseScheduleBackend::Rows& rows) const;
    bool IsOnlyAroundDate(const CStudentCourseSchedule& row) const;

    // Whether the classes that have students all have nobody, or everybody, checked.
    bool IsNobodyChecked() const { return !HasStudentChecked(true); }
    bool IsEverybodyChecked() const { return !HasStudentChecked(false); }
    bool HasStudents() const;
    bool HasStudentChecked(bool isChecked) const;

    // What save writes, in its transaction.
    [[nodiscard]] bool WriteChoice(const CCourseOrID& course) const;
    // Everybody follows the course again: only ends rows.
    [[nodiscard]] bool CloseChoice(CStudentCourseScheduleBackend& backend, const CCourseOrID& course) const;
    [[nodiscard]] bool SaveStudents(CStudentCourseScheduleBackend& backend, const CStudentCourseSchedule& made) const;
    [[nodiscard]] bool SaveStudent(CStudentCourseScheduleBackend& backend, const CStudentCourseScheduleBackend::Rows& rows, CStudentCourseSchedule made, bool isChecked) const;
    [[nodiscard]] bool EndRow(CStudentCourseScheduleBackend& backend, CStudentCourseSchedule row) const;

    const QPointer<CCourseHour> m_courseHour;
    const QDate m_date;
    // Children of the model.
    QList<CStudentCourseScheduleModelCourseClass*> m_classes;
    ApplyMode m_applyMode = ApplyMode::Hour;
    bool m_isOverwriteCourseSchedules = false;
};

} // namespace Zadeve
