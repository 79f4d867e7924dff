#pragma once

#include "model/base/TableRows.h"
#include "model/info/CInfoLink.h"

#include <QObject>

namespace Zadeve {

class CInfo;
class CInfoUser;

// The contents of an info and whom it is for. A setter that changes a stored value marks the info as modified, so that
// the next save writes it, and notifies the screens; SetResource does neither. Used on the GUI thread.
class CInfoTable : public QObject, public CModifiedItem
{
    Q_OBJECT
    Q_PROPERTY(QString text READ GetText WRITE SetText NOTIFY TextChanged)
    Q_PROPERTY(QString textHTML READ GetTextHTML NOTIFY TextChanged)
    Q_PROPERTY(bool hasHTML READ HasHTML NOTIFY TextChanged)
    Q_PROPERTY(QString firstLink READ GetFirstLink NOTIFY TextChanged)
    Q_PROPERTY(Zadeve::CInfoCategory* category READ GetCategory WRITE SetCategory NOTIFY CategoryChanged)
    Q_PROPERTY(Zadeve::CCourseHour* courseHour READ GetCourseHour CONSTANT)
    Q_PROPERTY(Zadeve::CCourse* course READ GetCourse NOTIFY CourseChanged)
    Q_PROPERTY(QDateTime start READ GetQmlStart WRITE SetQmlStart NOTIFY StartChanged)
    Q_PROPERTY(QDateTime end READ GetQmlEnd WRITE SetQmlEnd NOTIFY EndChanged)
    Q_PROPERTY(QDateTime overrideFrom READ GetQmlOverrideFrom WRITE SetQmlOverrideFrom NOTIFY OverrideFromChanged)
    Q_PROPERTY(QDateTime overrideTo READ GetQmlOverrideTo WRITE SetQmlOverrideTo NOTIFY OverrideToChanged)
    Q_PROPERTY(bool deleted READ IsDeleted WRITE SetDeleted NOTIFY DeletedChanged)
    Q_PROPERTY(Zadeve::CInfoUser* creator READ GetCreator CONSTANT)
    Q_PROPERTY(Zadeve::CInfoUser* target READ GetTarget CONSTANT)
    Q_PROPERTY(QString resource READ GetResource WRITE SetResource NOTIFY ResourceChanged)
    Q_PROPERTY(QString targetNames READ GetTargetNames NOTIFY TargetsChanged)
    Q_PROPERTY(bool editing READ IsEditing WRITE SetEditing)
    Q_PROPERTY(bool choosingTargets MEMBER m_isChoosingTargets)
public:
    explicit CInfoTable(QObject* parent = nullptr);
    ~CInfoTable() override;

    const CInfoRow& GetRow() const { return m_row; }
    // Lets a backend, or the creator of a new info, fill the row directly. This emits no signal and doesn't mark the
    // info as modified, so don't change in this way what a screen shows.
    CInfoRow& RawRow() { return m_row; }

    QString GetText() const { return m_row.text; }
    void SetText(const QString& text);
    // The text as HTML, with links for web addresses and <br/> for line ends. With a resource the whole text is one
    // link.
    QString GetTextHTML() const;
    bool HasHTML() const;
    // The address that the first link of textHTML leads to, with "&" written in full as it is there. Empty without a
    // link.
    QString GetFirstLink() const;

    CInfoCategory* GetCategory() const;
    void SetCategory(Zadeve::CInfoCategory* category);
    bool IsActivity() const;

    CCourseHour* GetCourseHour() const;
    // Returns the version of the info's course that is valid when the info starts.
    CCourse* GetCourse() const;
    // Does the same for a course that has no ScheduleID or wasn't read yet: the info's lesson or target names it then.
    // Outside the course's validity this is the nearest version.
    CCourse* ResolveCourse() const;
    // Links the info to the course and makes the course its target.
    void SetCourse(CCourse* course);

    const COleDateTime& GetStart() const { return m_row.start; }
    const COleDateTime& GetEnd() const { return m_row.end; }
    void SetStart(const COleDateTime& start);
    void SetEnd(const COleDateTime& end);
    // The period in which an activity cancels lessons. It equals start and end unless it was set.
    const COleDateTime& GetOverrideFrom() const
    {
        return m_row.overrideFrom.IsNull() ? m_row.start : m_row.overrideFrom;
    }
    const COleDateTime& GetOverrideTo() const { return m_row.overrideTo.IsNull() ? m_row.end : m_row.overrideTo; }
    void SetOverrideFrom(const COleDateTime& from);
    void SetOverrideTo(const COleDateTime& to);

    // A deleted info stays and is sent with the moment of its deletion.
    bool IsDeleted() const { return !m_row.deleted.IsNull(); }
    void SetDeleted(bool deleted);

    QString GetResource() const { return m_row.resource; }
    void SetResource(const QString& resource) { m_row.resource = resource; }

    // True while a screen has the text in an edit field, or lets the user choose the targets. The periodic save skips
    // the info meanwhile.
    bool IsEditing() const { return m_isEditing || m_isChoosingTargets; }
    bool IsChoosingTargets() const { return m_isChoosingTargets; }
    void SetEditing(bool editing) { m_isEditing = editing; }

    // Creator and target as objects for screens. C++ code reads the identities from the row.
    CInfoUser* GetCreator();
    CInfoUser* GetTarget();

    void SetTarget(const CUserNoQObject& target);
    bool HasSeveralTargets() const { return m_row.target.type == UserType::SeveralTargets; }
    bool HasTarget(int type, int id);
    void AddTarget(int type, int id);
    void RemoveTarget(int type, int id);
    QString GetTargetNames();
    // The links of an info with several targets, read on first use. Null for an info that never had several.
    std::vector<CInfoLink>* GetLinks();
    // The links that are in memory, without reading any; null when there is no list yet.
    const std::vector<CInfoLink>* FindLinks() const { return m_links ? &*m_links : nullptr; }
    // Makes an empty list when there is none; for backends that read links along.
    std::vector<CInfoLink>& MakeLinks();
    void CopyTargetsFrom(CInfo* source);

    Q_INVOKABLE bool hasStudentTarget(Zadeve::CStudent* student);
    Q_INVOKABLE void addStudentTarget(Zadeve::CStudent* student);
    Q_INVOKABLE void removeStudentTarget(Zadeve::CStudent* student);

    // Takes over the row of a freshly read copy and emits the signals for what changed. The creator stays as it is, and
    // so do the targets when the user has unsaved changes to them.
    void CopyFrom(CInfo* fresh);

Q_SIGNALS:
    void StartChanged(const QDateTime& previousStart);
    void EndChanged();
    void OverrideFromChanged();
    void OverrideToChanged();
    void TextChanged();
    void CategoryChanged();
    void ResourceChanged();
    void DeletedChanged();
    void CourseChanged();
    void TargetsChanged();

protected:
    // Resets everything but the global id and the course hour to the state of a new info.
    void Reset();
    void Mark();

private:
    QDateTime GetQmlStart() const { return GetStart().GetQDateTime(); }
    void SetQmlStart(const QDateTime& start) { SetStart(start); }
    QDateTime GetQmlEnd() const { return GetEnd().GetQDateTime(); }
    void SetQmlEnd(const QDateTime& end) { SetEnd(end); }
    QDateTime GetQmlOverrideFrom() const { return GetOverrideFrom().GetQDateTime(); }
    void SetQmlOverrideFrom(const QDateTime& from) { SetOverrideFrom(from); }
    QDateTime GetQmlOverrideTo() const { return GetOverrideTo().GetQDateTime(); }
    void SetQmlOverrideTo(const QDateTime& to) { SetOverrideTo(to); }

    // Stores the target, updates the object that screens bind to, and marks the info as modified.
    void ChangeTarget(const CUserNoQObject& target);
    void AddLink(const CUserNoQObject& target);
    void RemoveLinks(const CUserNoQObject& target);
    void CopyTargetFrom(CInfoTable& fresh);

    CInfoRow m_row;
    std::optional<std::vector<CInfoLink>> m_links;
    // Both are children of the info, created when a screen asks for them.
    CInfoUser* m_creator = nullptr;
    CInfoUser* m_target = nullptr;
    bool m_isEditing = false;
    bool m_isChoosingTargets = false;
};

} // namespace Zadeve
