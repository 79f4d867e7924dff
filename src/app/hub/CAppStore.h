#pragma once

#include "model/absence/CAbsentTypes.h"
#include "model/agenda/CUserData.h"
#include "model/memory/CZadeveData.h"

#include <memory>

class CLoginBase;
class CProperty;

namespace Zadeve {
class CAbsentTypeModel;
class CDefaultInfoModel;
class CInfoCategoryModel;
}

// The agenda's data of the running program: the school's lists, the agenda of whoever is
// signed in, and the one that is shown, when that is somebody else's. It reads them from
// the current local store and writes back what changed. GUI thread.
class CAppStore : public Zadeve::CZadeveData
{
public:
    CAppStore(std::unique_ptr<CLoginBase> login, std::unique_ptr<CProperty> properties);
    ~CAppStore() override;

    CLoginBase& GetAppLogin() const { return *m_login; }
    CProperty& GetProperties() const { return *m_properties; }

    bool IsLoggedIn() const;
    bool IsShowOwn() const;
    Zadeve::CUserData& GetOwnUserData() { return m_ownUserData; }
    Zadeve::CUserData& GetShownUserData() { return m_shownUserData; }
    Zadeve::CShowedUser* GetLoginUser() const { return m_ownUserData.GetShowedUser(); }

    // The models are created on first use. They last as long as the store, and are reset whenever their lists change.
    Zadeve::CInfoCategoryModel* GetInfoCategoryModel();
    Zadeve::CDefaultInfoModel* GetDefaultInfoModel();
    Zadeve::CAbsentTypeModel* GetAbsentTypeModel();

    // Reads the settings, the user's choices and the school's lists. The caller has dropped the earlier ones.
    void BuildModel();

    enum class Saving {
        // The info that the user is typing at this moment is left out.
        InBackground,
        Everything
    };
    // Writes what changed, ready for the next upload. False when something wasn't
    // written: it is still marked, and mustn't be dropped.
    [[nodiscard]] bool SaveModified(Saving saving);
    // True while the user chooses who sees an info. Its stored row may still be for a whole class, so a background
    // upload has to wait.
    bool IsChoosingTargets();

    // DropUserData forgets the own and the shown agenda, DropEverything the school's lists too. Save first. With
    // keepWindow they remember for which period everything was downloaded.
    void DropUserData(bool keepWindow);
    void DropEverything(bool keepWindow);

    Zadeve::CAbsentTypes* GetAbsentTypes() override { return &m_absentTypes; }
    Zadeve::CInfos* GetInfos() override;
    int GetSchoolOptions() override;
    Zadeve::CLogin* GetLogin() override;
    Zadeve::CShowedUser* GetShowedUser() override { return m_shownUserData.GetShowedUser(); }
    Zadeve::CUserData* GetCurrentUserData() override;
    void ClearCaches() override;

protected:
    std::unique_ptr<Zadeve::CStudent> LoadStudent(int id) override;
    std::unique_ptr<Zadeve::CKwotelClass> LoadKwotelClass(int id) override;
    Zadeve::CCourse* LoadCourse(int id, const COleDateTime& date) override;
    void LoadInfoCategories() override;
    void LoadDefaultInfos() override;

private:
    template<class Model> class CListModel;
    // Makes a change to the lists between the beginning and the end of a reset of the three models.
    template<class Change> void ResetModels(const Change& change);

    const std::unique_ptr<CLoginBase> m_login;
    const std::unique_ptr<CProperty> m_properties;
    Zadeve::CUserData m_ownUserData;
    Zadeve::CUserData m_shownUserData;
    Zadeve::CAbsentTypes m_absentTypes;
    bool m_isBuilt = false;

    std::unique_ptr<CListModel<Zadeve::CInfoCategoryModel>> m_infoCategoryModel;
    std::unique_ptr<CListModel<Zadeve::CDefaultInfoModel>> m_defaultInfoModel;
    std::unique_ptr<CListModel<Zadeve::CAbsentTypeModel>> m_absentTypeModel;
};
