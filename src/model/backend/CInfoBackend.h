#pragma once

#include "base/strings/CGuid.h"

#include <QList>

#include <memory>

namespace Zadeve {

class CCourseClass;
class CCourses;
class CCoursesForUser;
class CInfo;
class CInfoColorBackend;
class CInfoLinkBackend;
class CInfoTable;
class CInfos;
class CShowedUser;

// Reads and writes infos, together with their links and the user's colour and read date. An info that is read goes into
// the given collection, which owns it.
class CInfoBackend
{
public:
    enum class Saving {
        // An info that the user is editing at this moment waits for the next save.
        SkipEdited,
        // Infos that are being edited are saved too, as is needed before the infos are dropped or the program ends.
        Everything
    };

    CInfoBackend();
    virtual ~CInfoBackend();

    // Clears the object's modified mark when the row was written. False when the write failed.
    [[nodiscard]] virtual bool WriteRow(CInfo& info) = 0;
    // Reads the infos that the user sees in the period of the course list. For a student that period is first narrowed
    // to the time in the student's present class.
    virtual void Load(CCoursesForUser& courses, CInfos& infos, const CShowedUser& user) = 0;
    // Reads the infos that concern these courses or the students of these classes.
    virtual void LoadList(CCourses& courses, const QList<CCourseClass*>& courseClasses, CInfos& infos,
        const CShowedUser& user) = 0;
    // Reads one info, also when it is deleted or the user may not see it. Null when it isn't stored.
    virtual std::unique_ptr<CInfo> LoadOne(const CGuid& id, const CShowedUser& user) = 0;
    // Adds the info's links that aren't deleted to its list of links.
    virtual void LoadLinks(CInfoTable& info) = 0;

    // These write the modified infos, colours and links in one transaction. They return false when something wasn't
    // written; that object stays marked as modified.
    [[nodiscard]] bool SaveInfos(CInfos& infos, Saving saving);
    [[nodiscard]] bool SaveInfos(QList<CInfo*> infos, Saving saving);
    [[nodiscard]] bool SaveInfo(CInfo& info, Saving saving);

private:
    [[nodiscard]] bool SaveParts(CInfo& info);
    [[nodiscard]] bool SaveLinks(CInfo& info);

    // Both backends are created when a save first needs them.
    std::unique_ptr<CInfoColorBackend> m_colorBackend;
    std::unique_ptr<CInfoLinkBackend> m_linkBackend;
};

} // namespace Zadeve
