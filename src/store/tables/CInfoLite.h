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
    void LoadList(Zadeve::CCourses& courses, const QList<Zadeve::CCourseClass*>& courseClasses, Zadeve::CInfos& infos,
        const Zadeve::CShowedUser& user) override;
    std::unique_ptr<Zadeve::CInfo> LoadOne(const CGuid& id, const Zadeve::CShowedUser& user) override;
    void LoadLinks(Zadeve::CInfoTable& info) override;

private:
    // Load consists of these three queries.
    void SelectLinkedInfos(Zadeve::CCoursesForUser& courses, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    void SelectCourseInfos(const Zadeve::CCoursesForUser& courses, Zadeve::CInfos& infos,
        const Zadeve::CInfoOwner& owner);
    void SelectOwnInfos(const Zadeve::CCoursesForUser& courses, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    // LoadList consists of these three queries.
    void SelectLinkedInfosForStudents(const Zadeve::CCourses& courses,
        const QList<Zadeve::CCourseClass*>& courseClasses, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    void SelectTeacherCourseInfos(const Zadeve::CCourses& courses, Zadeve::CInfos& infos,
        const Zadeve::CInfoOwner& owner);
    void SelectStudentInfos(const Zadeve::CCourses& courses, const QList<Zadeve::CCourseClass*>& courseClasses,
        Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);

    // These read the infos that meet the condition and aren't deleted, with the owner's colour and read date. Only the
    // infos that the owner may see go into the collection.
    template<class IsVisible>
    void ReadInfos(const QString& condition, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner,
        IsVisible isVisible);
    void ReadVisibleInfos(const QString& condition, Zadeve::CInfos& infos, const Zadeve::CInfoOwner& owner);
    // Does the same for infos with several targets of which a link meets linkCondition. An info comes with all its
    // links.
    void ReadInfosWithLinks(const QString& linkCondition, const QString& condition, Zadeve::CInfos& infos,
        const Zadeve::CInfoOwner& owner);
    void ReadInfoColumns(Zadeve::CInfo& info);
    // Reads the links of one info from the current row on: those that meet the link condition into links, the rest into
    // others. Returns the result of the last step.
    int ReadLinks(std::vector<Zadeve::CInfoLink>& links, std::vector<Zadeve::CInfoLink>& others);
};
