#pragma once

#include "model/config/CUserConfiguration.h"
#include "model/info/CBaseInfoFilter.h"
#include "model/info/CShowedInfoCategoryModel.h"

namespace Zadeve {

// The choice of which infos a view shows, with the filter that applies it. It is the base of the configurations of the
// week view and the recent infos. Used on the GUI thread.
class CShownInfosConfiguration : public QObject, public CUserConfiguration
{
    Q_OBJECT
    Q_PROPERTY(Zadeve::CShowedInfoCategoryModel* showedInfoCategories READ GetShowedInfoCategories CONSTANT)
    Q_PROPERTY(InfoOptions infoOptions READ GetInfoOptions WRITE SetInfoOptions NOTIFY InfoOptionsChanged)
    Q_PROPERTY(
        bool isShowCreatorsEditable READ IsShowCreatorsEditable WRITE SetShowCreatorsEditable NOTIFY InfoOptionsChanged)
    Q_PROPERTY(bool isShowReadEditable READ IsShowReadEditable WRITE SetShowReadEditable NOTIFY InfoOptionsChanged)
    Q_PROPERTY(bool showTeacher READ IsShowTeacher WRITE SetShowTeacher NOTIFY InfoOptionsChanged)
    Q_PROPERTY(bool showStudent READ IsShowStudent WRITE SetShowStudent NOTIFY InfoOptionsChanged)
    Q_PROPERTY(bool showRead READ IsShowRead WRITE SetShowRead NOTIFY InfoOptionsChanged)
    Q_PROPERTY(Zadeve::CBaseInfoFilter* infoFilter READ GetInfoFilter CONSTANT)
public:
    enum InfoOption {
        S_None = 0,
        // In a student's agenda, these two show the infos made by students and by teachers.
        S_ShowStudent = 1,
        S_ShowTeacher = 2,
        S_HideRead = 4,
        // In a teacher's agenda, this shows the infos of courses that somebody else teaches.
        S_ShowCoCourses = 8
    };
    Q_DECLARE_FLAGS(InfoOptions, InfoOption)
    Q_FLAG(InfoOptions)

    explicit CShownInfosConfiguration(QObject* parent = nullptr);

    void SetDefaults() override;

    CShowedInfoCategoryModel* GetShowedInfoCategories() { return &m_categories; }
    InfoOptions GetInfoOptions() const { return m_infoOptions; }
    void SetInfoOptions(InfoOptions options);
    bool IsShowCreatorsEditable() const { return m_isShowCreatorsEditable; }
    void SetShowCreatorsEditable(bool editable);
    bool IsShowReadEditable() const { return m_isShowReadEditable; }
    void SetShowReadEditable(bool editable);
    bool IsShowTeacher() const { return m_infoOptions & S_ShowTeacher; }
    void SetShowTeacher(bool show) { SetOption(S_ShowTeacher, show); }
    bool IsShowStudent() const { return m_infoOptions & S_ShowStudent; }
    void SetShowStudent(bool show) { SetOption(S_ShowStudent, show); }
    bool IsShowRead() const { return !(m_infoOptions & S_HideRead); }
    void SetShowRead(bool show) { SetOption(S_HideRead, !show); }
    void SetOption(InfoOption option, bool isOn);

    // The filter is created on first use, as a child of this object.
    CBaseInfoFilter* GetInfoFilter();

Q_SIGNALS:
    void InfoOptionsChanged();

protected:
    // These write and read the part that the stored texts share: "hidden categories;shown categories;options".
    void SerializeShown(CSafeStringBuilder& text) const;
    void DeserializeShown(const QString& hiddenSurvey, const QString& shownOther, const QString& options);

private:
    CShowedInfoCategoryModel m_categories;
    InfoOptions m_infoOptions;
    bool m_isShowCreatorsEditable = true;
    bool m_isShowReadEditable = true;
    CBaseInfoFilter* m_filter = nullptr;
};

Q_DECLARE_OPERATORS_FOR_FLAGS(CShownInfosConfiguration::InfoOptions)

} // namespace Zadeve
