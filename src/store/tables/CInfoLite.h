#pragma once

#include "model/backend/CInfoBackend.h"
#include "store/rows/CUploadedTableLite.h"

namespace Zadeve {
class CInfoLink;
struct CInfoOwner;
}

class CInfoLite : public Zadeve::CInfoBackend, public CUploadedTableLite<Zadeve::CInfoRow, TableNumber::Info>
{
public:
    explicit CInfoLite(CZadeveSqLiteDB* database = nullptr) : CUploadedTableLite(database) {}
    using CUploadedTableLite::WriteRow;

    [[nodiscard]] bool WriteRow(Zadeve::CInfo& info) override;
    void Load(Zadeve::CCoursesForUser& courses, Zadeve::CInfos& infos, const Zadeve::CShowedUser& user) override;
    void LoadList(Zadeve::CCourses& courses, const QList<Zadeve::CCourseClass*>& courseClasses, Zadeve::CInfos& infos, const Zadeve::CShowedUser& user) override;
    void LoadLinks(Zadeve::CInfoTable& info) override;

private:
    // The queries of Load.
    void SelectLinkedInfos(Zadeve::CCoursesForUser& courses, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    void SelectCourseInfos(const Zadeve::CCoursesForUser& courses, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    void SelectOwnInfos(const Zadeve::CCoursesForUser& courses, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    // The queries of LoadList.
    void SelectLinkedInfosForStudents(const Zadeve::CCourses& courses, const QList<Zadeve::CCourseClass*>& courseClasses, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    void SelectTeacherCourseInfos(const Zadeve::CCourses& courses, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    void SelectStudentInfos(const Zadeve::CCourses& courses, const QList<Zadeve::CCourseClass*>& courseClasses, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);

    // Read the live infos that meet the condition, with what the owner gave them, into
    // the collection; only those that he may see.
    template<class IsVisible> void ReadInfos(const QString& condition, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner, IsVisible isVisible);
    void ReadVisibleInfos(const QString& condition, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    // The same for infos with several targets, when one of their links meets its
    // condition. They come with all their links.
    void ReadInfosWithLinks(const QString& linkCondition, const QString& condition, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    void ReadInfoColumns(Zadeve::CInfo& info);
    // The links of the info in the current row and those behind it. Gives back the result
    // of the last step, and the links that don't meet the condition apart.
    int ReadLinks(std::vector<Zadeve::CInfoLink>& links, std::vector<Zadeve::CInfoLink>& others);
};
