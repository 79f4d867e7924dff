#pragma once

#include "model/backend/CInfoBackend.h"
#include "store/rows/CUploadedTableLite.h"

namespace Zadeve {
struct CInfoOwner;
}

class CInfoLite : public Zadeve::CInfoBackend, public CUploadedTableLite<Zadeve::CInfoRow, TableNumber::Info>
{
public:
    explicit CInfoLite(CZadeveSqLiteDB* database = nullptr) : CUploadedTableLite(database) {}
    using CUploadedTableLite::WriteRow;

    bool WriteRow(Zadeve::CInfo& info) override;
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

    // Read the selected infos into the collection, those that the owner may see; the
    // second one for rows with one link each, ordered by info.
    void ReadVisibleInfos(Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    void ReadInfosWithLinks(Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    void ReadInfoColumns(Zadeve::CInfo& info);
    void ReadLinkColumns(Zadeve::CInfo& info);
};
