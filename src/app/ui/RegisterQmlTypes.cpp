#include "app/ui/RegisterQmlTypes.h"

#include "app/settings/CEventLoop.h"
#include "app/settings/CLanguageModel.h"
#include "app/settings/CProperty.h"
#include "app/ui/CMainWindow.h"
#include "app/ui/CMessageBox.h"
#include "model/absence/CAbsentRegistration.h"
#include "model/absence/CAbsentType.h"
#include "model/absence/CAbsentTypeModel.h"
#include "model/agenda/CAbsentRegistrationModel.h"
#include "model/agenda/CAlignedHours.h"
#include "model/agenda/CDay.h"
#include "model/agenda/CHour.h"
#include "model/agenda/CHourIterator.h"
#include "model/config/CCourseViewConfiguration.h"
#include "model/config/CDayConfiguration.h"
#include "model/config/CGlobalPlanningAssistentConfiguration.h"
#include "model/config/CInfoConfiguration.h"
#include "model/config/CPlanningAssistentConfiguration.h"
#include "model/config/CRecentInfosConfiguration.h"
#include "model/config/CWeekConfiguration.h"
#include "model/course/CCourse.h"
#include "model/course/CCourseClass.h"
#include "model/course/CCourseColor.h"
#include "model/course/CCourseForUser.h"
#include "model/course/CCourseHour.h"
#include "model/course/CCourseStudentModel.h"
#include "model/course/CCourses.h"
#include "model/course/CCoursesForUser.h"
#include "model/course/CStudentCourseScheduleModel.h"
#include "model/course/CStudentCourseScheduleModelCourseClass.h"
#include "model/info/CBaseInfoFilter.h"
#include "model/info/CDefaultInfo.h"
#include "model/info/CDefaultInfoModel.h"
#include "model/info/CFilteredInfoIterator.h"
#include "model/info/CInfo.h"
#include "model/info/CInfoCategory.h"
#include "model/info/CInfoCategoryModel.h"
#include "model/info/CInfoConfigurationFilter.h"
#include "model/info/CInfoIterator.h"
#include "model/info/CInfoModelForDay.h"
#include "model/info/CInfoStudentTargetModel.h"
#include "model/info/CInfoStudentTargetModelClass.h"
#include "model/info/CInfoStudentTargetModelClasses.h"
#include "model/info/CInfoStudentTargetModelCourseClass.h"
#include "model/info/CInfoStudentTargetModelLeerjaars.h"
#include "model/info/CInfoUser.h"
#include "model/info/CInfos.h"
#include "model/info/CPlanningAssistent.h"
#include "model/info/CShowedInfoCategoryModel.h"
#include "model/people/CClass.h"
#include "model/people/CLogin.h"
#include "model/people/CRoom.h"
#include "model/people/CShowedUser.h"
#include "model/people/CStudent.h"
#include "model/people/CSubject.h"
#include "model/people/CTeacher.h"
#include "sync/tables/CWebSynchronizerNotifier.h"
#include "sync/update/CZadeveUpdater.h"

#include <QtQml>

using namespace Zadeve;

namespace {

constexpr char uri[] = "Zenta";

// Returns the class name without its namespace.
template<class Type> QByteArray GetQmlName()
{
    const QByteArray name = Type::staticMetaObject.className();
    return name.mid(name.lastIndexOf(':') + 1);
}

template<class Type> void Creatable()
{
    qmlRegisterType<Type>(uri, 1, 0, GetQmlName<Type>());
}

template<class Type> void Uncreatable()
{
    qmlRegisterUncreatableType<Type>(uri, 1, 0, GetQmlName<Type>(), QStringLiteral("Type cannot be created in QML"));
}

} // namespace

void RegisterQmlTypes()
{
    Uncreatable<CDay>();
    Creatable<CCourse>();
    Uncreatable<CCourses>();
    Uncreatable<CCourseForUser>();
    Uncreatable<CCoursesForUser>();
    Creatable<CCourseHour>();
    Creatable<CTeacher>();
    Creatable<CSubject>();
    Creatable<CRoom>();
    Creatable<CClass>();
    Creatable<CCourseClass>();
    Creatable<CInfoCategory>();
    Uncreatable<CInfoCategoryModel>();
    Creatable<CInfos>();
    Uncreatable<CInfo>();
    Creatable<CInfoUser>();
    Creatable<CUser>();
    Creatable<CInfoConfiguration>();
    Uncreatable<CInfoIterator>();
    Uncreatable<CFilteredInfoIterator>();
    Uncreatable<CHour>();
    Creatable<CAlignedHours>();
    Uncreatable<CHourIterator>();
    Creatable<CStudent>();
    Creatable<CEventLoop>();
    Creatable<CMessageBox>();
    Creatable<CProperty>();
    Uncreatable<CLanguageModel>();
    Creatable<CLogin>();
    Uncreatable<CShowedUser>();
    Uncreatable<CPlanningAssistent>();
    Creatable<CGlobalPlanningAssistentConfiguration>();
    Creatable<CPlanningAssistentConfiguration>();
    Uncreatable<CShowedInfoCategoryModel>();
    Creatable<CBaseInfoFilter>();
    Uncreatable<CInfoConfigurationFilter>();
    Creatable<CRecentInfosConfiguration>();
    Uncreatable<CWeekConfiguration>();
    Uncreatable<CCourseViewConfiguration>();
    Creatable<CDayConfiguration>();
    Creatable<CMenu>();
    Uncreatable<CMainWindow>();
    Creatable<CAction>();
    Creatable<CWebSynchronizerNotifier>();
    // An updater needs the hub, so the screens can't create one.
    Uncreatable<CZadeveUpdater>();
    Uncreatable<CCourseStudentModel>();
    Uncreatable<CAbsentTypeModel>();
    Uncreatable<CAbsentType>();
    Uncreatable<CAbsentRegistrationModel>();
    Uncreatable<CAbsentRegistration>();
    Uncreatable<CStudentCourseScheduleModel>();
    Creatable<CInfoModelForDay>();
    Uncreatable<CCourseColor>();
    Uncreatable<CDefaultInfo>();
    Uncreatable<CDefaultInfoModel>();
    Uncreatable<CInfoStudentTargetModel>();
    Uncreatable<CInfoStudentTargetModelLeerjaars>();
    Uncreatable<CInfoStudentTargetModelClasses>();
    Uncreatable<CInfoStudentTargetModelClass>();
    Uncreatable<CInfoStudentTargetModelCourseClass>();
    Uncreatable<CStudentCourseScheduleModelCourseClass>();
}
