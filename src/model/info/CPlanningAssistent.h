#pragma once

#include "model/base/TableNumber.h"
#include "model/info/CInfos.h"
#include "model/people/CShowedUser.h"

#include <QPointer>

namespace Zadeve {

class CHour;
class CPlanningAssistentConfiguration;

// Collects the infos that matter for planning one lesson: those of its course, of the courses that share its students,
// and of the students themselves. The hour creates it for QML, which deletes it with the screen. Used on the GUI
// thread.
class CPlanningAssistent : public QObject
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CPlanningAssistentConfiguration* configuration READ GetConfiguration CONSTANT)
    Q_PROPERTY(Zadeve::CInfos* infos READ GetInfos CONSTANT)
    Q_PROPERTY(bool hasPlanningAssistent READ HasPlanningAssistent CONSTANT)
public:
    explicit CPlanningAssistent(CHour* hour, QObject* parent = nullptr);
    ~CPlanningAssistent() override;

    // True when the school lets the signed-in user plan.
    static bool HasPlanningAssistent();

    CPlanningAssistentConfiguration* GetConfiguration() const { return m_configuration; }
    CInfos* GetInfos() { return &m_infos; }

public Q_SLOTS:
    void ReReadStudents();
    // Reads the infos again when a download changed the Info table.
    void TablesUpdated(const QList<TableNumber>& tables);

private:
    // With addStudents the agendas of the course's students are downloaded too.
    void Reload(bool addStudents);
    static void DownloadStudents(const CCourse& course, const QDate& date);

    const QPointer<CHour> m_hour;
    // The owner for whom the infos are read. The first read switches it to the hour's course.
    CShowedUser m_user;
    CInfos m_infos;
    CPlanningAssistentConfiguration* const m_configuration;
};

} // namespace Zadeve
