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

// For whom an info was made or read. A copy, because screens can hold the info a moment
// longer than the agenda lives.
struct CInfoOwner
{
    explicit CInfoOwner(const CShowedUser& shown);

    bool IsShowOwn() const { return user == login; }

    // Whose agenda it is.
    CUserNoQObject user;
    // Who sits at the screen.
    CUserNoQObject login;
};

// An info as it appears in one agenda, its owner's: what the owner may see and change,
// his colour and whether he read it. Belongs to a collection. GUI thread.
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
    // Drops what the former owner gave the info.
    void SetOwner(const CInfoOwner& owner);
    // As just made, for the next row that a backend reads.
    void ClearForReuse(const CInfoOwner& owner);

    QColor GetColor() const;
    bool IsColorValid() const { return GetColor().isValid(); }
    void SetColor(const QColor& color);
    bool IsRead() const { return !GetReadDate().IsNull(); }
    // Only in one's own agenda.
    void SetRead(bool isRead);
    COleDateTime GetReadDate() const;
    void SetReadDate(const COleDateTime& date);
    // Null as long as the owner gave the info nothing.
    CInfoColor* FindInfoColor() const { return m_infoColor; }
    CInfoColor* GetInfoColor();
    CCourseColor* GetCourseColor();

    // When an activity takes place, and when lessons don't because of it.
    QString GetExtraInfo();

    // Whether the owner may see the info.
    bool IsVisibleForUser();
    // The same for a student who follows only some hours of the course.
    bool IsVisibleInSchedule(const CCoursesForUser& courses);
    // Decided once for an owner.
    bool IsAddressedToShownUser();
    bool IsEditable();
    bool IsReadEditable() const { return m_owner.IsShowOwn(); }
    bool ShouldShowTargets() const { return m_owner.user.IsCourse() || m_owner.user == GetRow().creator; }
    Q_INVOKABLE bool mayLinkStudent();
    // The lesson doesn't take place: in the agenda that is shown, or in the one given.
    bool HasError();
    bool HasErrorIn(CInfos& agenda);

    // Whether this activity takes the place of a lesson, or of the lesson of an info.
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

    // Both say whether an activity takes the place of a lesson.
    bool CoversTime(const COleDateTime& start, const COleDateTime& end) const;
    bool CoversCourse(const CCourse* course, const COleDateTime& start);
    bool IsLinkedToKwotelClass(int id);

    CInfoOwner m_owner;
    // A child of the info.
    CInfoColor* m_infoColor = nullptr;
    QPointer<CCourseColor> m_courseColor;
    std::optional<bool> m_isAddressedToShownUser;
};

// A new entry of the signed-in user in the agenda that is shown. Not marked: whoever
// puts it into an hour fills it.
std::unique_ptr<CInfo> CreateInfo();

} // namespace Zadeve
