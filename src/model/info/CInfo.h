#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "model/info/CInfoTable.h"

#include <memory>

namespace Zadeve {

class CCourseColor;
class CCoursesForUser;
class CHour;
class CInfoColor;
class CInfos;
class CShowedUser;

// The agenda for which an info was created or read. It holds copies of the identities, because a screen can keep the
// info a moment longer than the agenda lives.
struct CInfoOwner
{
    explicit CInfoOwner(const CShowedUser& shown);

    bool IsShowOwn() const { return user == login; }

    // The user whose agenda it is.
    CUserNoQObject user;
    // The user who is signed in.
    CUserNoQObject login;
};

// An info (homework, a test, a note, an activity) as it appears in one agenda. To the contents in CInfoTable it adds
// what depends on the agenda's owner: visibility, editing rights, colour and read date. Owned by a CInfos. Used on the
// GUI thread.
class CInfo : public CInfoTable, public CExpressionTypedRoot
{
    Q_OBJECT
    Q_PROPERTY(bool editable READ IsEditable CONSTANT)
    Q_PROPERTY(bool hasError READ HasError CONSTANT)
    Q_PROPERTY(QColor color READ GetColor WRITE SetColor NOTIFY InfoColorChanged)
    Q_PROPERTY(bool colorValid READ IsColorValid NOTIFY InfoColorChanged)
    Q_PROPERTY(Zadeve::CCourseColor* courseColor READ GetCourseColor NOTIFY CourseChanged)
    Q_PROPERTY(bool read READ IsRead WRITE SetRead NOTIFY ReadDateChanged)
    Q_PROPERTY(bool readEditable READ IsReadEditable CONSTANT)
    Q_PROPERTY(QString extraInfo READ GetExtraInfo CONSTANT)
    Q_PROPERTY(bool shouldShowTargets READ ShouldShowTargets CONSTANT)
public:
    explicit CInfo(const CInfoOwner& owner);
    ~CInfo() override;

    const CInfoOwner& GetOwner() const { return m_owner; }
    // Also drops the colour and the read date of the former owner.
    void SetOwner(const CInfoOwner& owner);
    // Resets the info to its new state, so that a backend can read the next row into it.
    void ClearForReuse(const CInfoOwner& owner);

    QColor GetColor() const;
    bool IsColorValid() const { return GetColor().isValid(); }
    void SetColor(const QColor& color);
    bool IsRead() const { return !GetReadDate().IsNull(); }
    // Does nothing unless the signed-in user's own agenda is shown.
    void SetRead(bool isRead);
    COleDateTime GetReadDate() const;
    void SetReadDate(const COleDateTime& date);
    // FindInfoColor is null as long as the info has no colour record; GetInfoColor creates that record.
    CInfoColor* FindInfoColor() const { return m_infoColor; }
    CInfoColor* GetInfoColor();
    CCourseColor* GetCourseColor();

    // For an activity, a text that says when it takes place and when it cancels lessons. Empty for other infos.
    QString GetExtraInfo();

    // True when the owner may see the info.
    bool IsVisibleForUser();
    // True when the school no longer gives the info to the owner. It stays in memory, because a screen can still hold
    // it. Once the info is in a collection, only the collection sets this, which tells the screens.
    bool IsWithdrawn() const { return m_isWithdrawn; }
    void SetWithdrawn(bool isWithdrawn) { m_isWithdrawn = isWithdrawn; }
    // Like IsVisibleForUser, but an info of a course also needs the student to follow the hour that it is in.
    bool IsVisibleInSchedule(const CCoursesForUser& courses);
    // False when the owner is a teacher who isn't among the info's targets. The answer is cached until the owner
    // changes.
    bool IsAddressedToShownUser();
    bool IsEditable();
    bool IsReadEditable() const { return m_owner.IsShowOwn(); }
    bool ShouldShowTargets() const { return m_owner.user.IsCourse() || m_owner.user == GetRow().creator; }
    Q_INVOKABLE bool mayLinkStudent();
    // True when the info's lesson doesn't take place. HasError looks in the agenda that is shown, HasErrorIn in the
    // given one.
    bool HasError();
    bool HasErrorIn(CInfos& agenda);

    // True when this activity takes the place of the given lesson, or of the lesson that the other info belongs to.
    bool CoversHour(CHour* hour);
    bool CoversInfo(CInfo* other);

Q_SIGNALS:
    void InfoColorChanged();
    void ReadDateChanged();

private:
    bool IsOwner(const CUserNoQObject& target) const;
    bool IsTargetOwner();
    bool HasLinkToOwner();
    bool IsTaughtByLogin() const;

    // An activity takes the place of a lesson when both of these hold.
    bool CoversTime(const COleDateTime& start, const COleDateTime& end) const;
    bool CoversCourse(const CCourse* course, const COleDateTime& start);
    bool IsLinkedToKwotelClass(int id);

    CInfoOwner m_owner;
    // The colour record is a child of the info.
    CInfoColor* m_infoColor = nullptr;
    QPointer<CCourseColor> m_courseColor;
    std::optional<bool> m_isAddressedToShownUser;
    bool m_isWithdrawn = false;
};

// Creates an info by the signed-in user for the agenda that is shown. It isn't marked as modified until it is filled.
std::unique_ptr<CInfo> CreateInfo();

} // namespace Zadeve
