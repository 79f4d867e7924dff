#pragma once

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

// Infos with their links, and with what the user gave them. An info that is read goes
// into the collection, which owns it.
class CInfoBackend
{
public:
    enum class Saving {
        // What the user types at this moment waits for the next save.
        SkipEdited,
        // Before the infos are dropped, and at the program's end.
        Everything
    };

    CInfoBackend();
    virtual ~CInfoBackend();

    // Clears the modified mark when the row is written.
    [[nodiscard]] virtual bool WriteRow(CInfo& info) = 0;
    // What the user sees in the period of the course list. For a student that period is
    // first narrowed to his time in the class he is in.
    virtual void Load(CCoursesForUser& courses, CInfos& infos, const CShowedUser& user) = 0;
    // What concerns these courses and the students of these classes.
    virtual void LoadList(CCourses& courses, const QList<CCourseClass*>& courseClasses, CInfos& infos, const CShowedUser& user) = 0;
    // Adds the live links to the info's list.
    virtual void LoadLinks(CInfoTable& info) = 0;

    // Write what is modified: infos, their colours and their links, in one transaction.
    // False when something wasn't written; it stays marked.
    [[nodiscard]] bool SaveInfos(CInfos& infos, Saving saving);
    [[nodiscard]] bool SaveInfos(QList<CInfo*> infos, Saving saving);
    [[nodiscard]] bool SaveInfo(CInfo& info, Saving saving);

private:
    [[nodiscard]] bool SaveParts(CInfo& info);
    [[nodiscard]] bool SaveLinks(CInfo& info);

    // Made for the first colour and the first link that need them.
    std::unique_ptr<CInfoColorBackend> m_colorBackend;
    std::unique_ptr<CInfoLinkBackend> m_linkBackend;
};

} // namespace Zadeve
