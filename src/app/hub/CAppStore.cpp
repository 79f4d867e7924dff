#include "app/hub/CAppStore.h"

#include "app/hub/CLoginBase.h"
#include "app/settings/CProperty.h"
#include "base/core/IsGuiThread.h"
#include "model/absence/CAbsentTypeModel.h"
#include "model/backend/CAdvancedCourseBackend.h"
#include "model/backend/CBackendFactory.h"
#include "model/backend/CCourseColorBackend.h"
#include "model/backend/CInfoBackend.h"
#include "model/config/CRecentInfosConfiguration.h"
#include "model/config/CWeekConfiguration.h"
#include "model/course/CCourseColor.h"
#include "model/info/CDefaultInfoModel.h"
#include "model/info/CInfoCategoryModel.h"
#include "model/info/CInfo.h"
#include "model/info/CInfos.h"
#include "model/people/CClass.h"
#include "model/people/CKwotelClass.h"
#include "model/people/CRoom.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"
#include "model/people/CSubject.h"
#include "model/people/CTeacher.h"
#include "store/tables/CAbsentTypeLite.h"
#include "store/tables/CDefaultInfoLite.h"
#include "store/tables/CInfoCategoryLite.h"
#include "store/tables/CKwotelClassLite.h"
#include "store/tables/CPropertyLite.h"
#include "store/tables/CStudentLite.h"
#include "store/tables/CUserPropertyLite.h"
#include "store/tables/CWeekTimeHourLite.h"
#include "store/tables/PlainTables.h"

using namespace Zadeve;

// Opens up a model's reset functions, so that the store can announce that it replaces the model's list.
template<class Model> class CAppStore::CListModel : public Model
{
public:
    using Model::beginResetModel;
    using Model::endResetModel;
    using Model::Model;
};

namespace {

template<class Model, class... Arguments> Model* MakeOnce(std::unique_ptr<Model>& model, Arguments&&... arguments)
{
    if (!model) {
        model = std::make_unique<Model>(std::forward<Arguments>(arguments)...);
        KeepForProgram(model.get());
    }
    return model.get();
}

} // namespace

CAppStore::CAppStore(std::unique_ptr<CLoginBase> login, std::unique_ptr<CProperty> properties)
    : m_login(std::move(login)), m_properties(std::move(properties)), m_ownUserData(m_login.get()),
      m_shownUserData(m_login.get())
{
    KeepForProgram(m_properties.get());
}

CAppStore::~CAppStore() = default;

bool CAppStore::IsLoggedIn() const
{
    return !m_login->GetUser()->IsNull();
}
bool CAppStore::IsShowOwn() const
{
    return m_shownUserData.GetShowedUser()->IsShowOwn();
}
CLogin* CAppStore::GetLogin()
{
    return m_login.get();
}
int CAppStore::GetSchoolOptions()
{
    return m_properties->GetSchoolOptions();
}
CInfos* CAppStore::GetInfos()
{
    return GetCurrentUserData()->GetInfos();
}
CUserData* CAppStore::GetCurrentUserData()
{
    return IsShowOwn() ? &m_ownUserData : &m_shownUserData;
}

CInfoCategoryModel* CAppStore::GetInfoCategoryModel()
{
    return MakeOnce(m_infoCategoryModel, GetInfoCategories(), false, false);
}
CDefaultInfoModel* CAppStore::GetDefaultInfoModel()
{
    return MakeOnce(m_defaultInfoModel, GetDefaultInfos());
}
CAbsentTypeModel* CAppStore::GetAbsentTypeModel()
{
    return MakeOnce(m_absentTypeModel, m_absentTypes);
}

template<class Change> void CAppStore::ResetModels(const Change& change)
{
    const auto forEach = [this](const auto& call) {
        if (m_infoCategoryModel)
            call(*m_infoCategoryModel);
        if (m_defaultInfoModel)
            call(*m_defaultInfoModel);
        if (m_absentTypeModel)
            call(*m_absentTypeModel);
    };
    forEach([](auto& model) { model.beginResetModel(); });
    change();
    forEach([](auto& model) { model.endResetModel(); });
}

void CAppStore::BuildModel()
{
    Q_ASSERT(IsGuiThread());
    CPropertyRecord properties;
    if (CPropertyLite().ReadProperties(properties))
        m_properties->TakeOver(properties);
    CUserPropertyLite().LoadAll(*this);
    ResetModels([this] {
        EnsureInfoCategories();
        EnsureDefaultInfos();
        CAbsentTypeLite().LoadAll(m_absentTypes);
    });
    CRoomLite().LoadAll(GetRooms());
    CSubjectLite().LoadAll(GetSubjects());
    CTeacherLite().LoadAll(GetTeachers());
    CClassLite().LoadAll(GetClasses());
    CWeekTimeDayLite().LoadAll(GetWeekTimeDays());
    CWeekTimeHourLite().LoadAll(*this);
    LinkWeekTimeHours();
    // The boxes that choose among the categories can stay on the screen while the store is read again.
    GetWeekConfiguration()->GetShowedInfoCategories()->FollowCategories();
    GetRecentInfosConfiguration()->GetShowedInfoCategories()->FollowCategories();
    m_isBuilt = true;
}

bool CAppStore::SaveModified(Saving saving)
{
    Q_ASSERT(IsGuiThread());
    if (!m_isBuilt || !IsLoggedIn())
        return true;
    const auto infos =
        saving == Saving::Everything ? CInfoBackend::Saving::Everything : CInfoBackend::Saving::SkipEdited;
    // A part that can't be written doesn't keep the other parts from being saved.
    bool isSaved = CUserPropertyLite().SaveAll(*this);
    isSaved = CreateInfoBackend()->SaveInfos(*GetInfos(), infos) && isSaved;
    isSaved = CreateCourseColorBackend()->SaveModified(GetCurrentUserData()->GetCourseColors()) && isSaved;
    return CDefaultInfoLite().SaveModified(GetDefaultInfos()) && isSaved;
}

bool CAppStore::IsChoosingTargets()
{
    Q_ASSERT(IsGuiThread());
    if (!m_isBuilt || !IsLoggedIn())
        return false;
    const CInfos::Entries& entries = GetInfos()->GetEntries();
    return std::any_of(entries.begin(), entries.end(),
        [](const auto& entry) { return entry.second->IsChoosingTargets(); });
}

void CAppStore::DropUserData(bool keepWindow)
{
    Q_ASSERT(IsGuiThread());
    m_ownUserData.Clear(keepWindow);
    m_shownUserData.Clear(keepWindow);
}

void CAppStore::DropEverything(bool keepWindow)
{
    DropUserData(keepWindow);
    ResetAll();
    m_isBuilt = false;
}

void CAppStore::ClearCaches()
{
    ResetModels([this] {
        CZadeveData::ClearCaches();
        m_absentTypes.Clear();
    });
}

std::unique_ptr<CStudent> CAppStore::LoadStudent(int id)
{
    auto student = std::make_unique<CStudent>();
    return CStudentLite().ReadStudent(id, *student) ? std::move(student) : nullptr;
}

std::unique_ptr<CKwotelClass> CAppStore::LoadKwotelClass(int id)
{
    auto kwotelClass = std::make_unique<CKwotelClass>();
    return CKwotelClassLite().ReadById(id, *kwotelClass) ? std::move(kwotelClass) : nullptr;
}

CCourse* CAppStore::LoadCourse(int id, const COleDateTime& date)
{
    return CreateAdvancedCourseBackend()->GetCourse(id, date);
}
void CAppStore::LoadInfoCategories()
{
    CInfoCategoryLite().LoadAll(GetInfoCategories());
}
void CAppStore::LoadDefaultInfos()
{
    CDefaultInfoLite().LoadForCreator(GetDefaultInfos(), *m_login->GetUser());
}
