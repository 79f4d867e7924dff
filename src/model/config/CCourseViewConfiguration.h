#pragma once

#include "model/base/EntityItems.h"
#include "model/config/CUserConfiguration.h"

#include <QObject>

namespace Zadeve {

// What the course view shows. Owned by the in-memory store. Used on the GUI thread.
class CCourseViewConfiguration : public QObject, public CUserConfiguration
{
    Q_OBJECT
    Q_PROPERTY(int activeCourseID READ GetActiveCourseID WRITE SetActiveCourseID NOTIFY ActiveCourseChanged)
    Q_PROPERTY(bool showConfig READ IsShowConfig WRITE SetShowConfig NOTIFY OptionsChanged)
public:
    explicit CCourseViewConfiguration(QObject* parent = nullptr) : QObject(parent) {}

    int GetPropertyID() const override { return 4; }
    void SetDefaults() override;
    void Serialize(CSafeStringBuilder& text) const override;
    void Deserialize(const QString& text) override;

    // When no course was chosen, this picks the first course that the user has on the current date.
    int GetActiveCourseID();
    void SetActiveCourseID(int courseID);
    // The chosen course. When the user has no lessons of it between these dates, or when somebody else is shown who
    // doesn't have it on the first one, this is the first course of that date. The choice itself stays as it is.
    Q_INVOKABLE int GetCourseIDBetween(const QDate& from, const QDate& to);
    bool IsShowConfig() const { return !(m_options & HideConfig); }
    void SetShowConfig(bool show);

Q_SIGNALS:
    void ActiveCourseChanged();
    void OptionsChanged();

private:
    enum Option { HideConfig = 1 };

    void SetOptions(int options);

    int m_activeCourseID = NoID;
    int m_options = 0;
};

} // namespace Zadeve
