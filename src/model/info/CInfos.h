#pragma once

#include "model/base/CValidItemDate.h"
#include "model/base/EntityItems.h"

#include <QHash>
#include <QObject>
#include <QSet>

#include <map>
#include <memory>
#include <optional>

namespace Zadeve {

class CInfo;
class CInfoIterator;
class CMoreInfoProvider;

// The sort key of an info in a collection: its start, then its category's place in the category lists. An info without
// a category comes first.
struct CInfoOrder
{
    static constexpr int NoCategory = -0x7fffffff - 1;

    static CInfoOrder Of(const CInfo& info, const COleDateTime& start);
    static CInfoOrder Of(const CInfo& info);

    friend bool operator<(const CInfoOrder& a, const CInfoOrder& b);

    COleDateTime start;
    int sequence = NoCategory;
    int category = NoCategory;
};

// The infos of one agenda, sorted by CInfoOrder. The collection owns them, and deletes them from the event loop after
// Clear or its own destruction. A CInfoIterator keeps its place when infos are added, moved or removed. Used on the GUI
// thread.
class CInfos : public QObject
{
    Q_OBJECT
public:
    // Among infos with equal keys, the info that was inserted last comes first.
    using Entries = std::multimap<CInfoOrder, CInfo*>;

    // The provider isn't owned and may be null.
    explicit CInfos(CMoreInfoProvider* provider = nullptr, QObject* parent = nullptr);
    ~CInfos() override;

    const Entries& GetEntries() const { return m_entries; }
    int GetCount() const { return static_cast<int>(m_entries.size()); }
    // The infos that end on another day than they start, in the order they were added.
    const QList<CInfo*>& GetSeveralDayInfos() const { return m_severalDayInfos; }
    // The first entry that starts at the time or later.
    Entries::const_iterator LowerBound(const COleDateTime& start) const;
    // The first entry that starts later than the time.
    Entries::const_iterator UpperBound(const COleDateTime& start) const;

    // In merge mode, inserting an info whose global id is already present updates the existing info, unless the user
    // has modified that.
    void SetMergeMode(bool isOn) { m_isMergeMode = isOn; }
    bool IsMergeMode() const { return m_isMergeMode; }

    // Returns the info that the collection now holds: the new info, or in merge mode the existing one, which is then as
    // withdrawn as the new one.
    CInfo* Insert(std::unique_ptr<CInfo> info);
    // EndReload returns the infos that weren't inserted again since BeginReload, except those that the user has
    // modified.
    void BeginReload();
    QList<CInfo*> EndReload();
    // Tells that the user may no longer see the info, or may see it again.
    void SetWithdrawn(CInfo* info, bool isWithdrawn);
    void Clear();
    // Keeps only the first of the infos that share a global id, as happens when several queries find the same info.
    void RemoveDuplicates();
    // True when an activity takes the place of the info's lesson.
    bool HasCoveringActivity(CInfo* info) const;

    Q_INVOKABLE void readMore();

public Q_SLOTS:
    // Places the info anew after its start changed.
    void StartChanged(Zadeve::CInfo* info, const QDateTime& previousStart);

Q_SIGNALS:
    void ItemAdded(Zadeve::CInfo* item);
    void ItemMoved(Zadeve::CInfo* item);
    void ItemsRemoved();

private:
    friend class CInfoIterator;

    // Creates the entry for an info that has none.
    void Place(CInfo* info);
    // Removes the entry without deleting its info.
    void TakeOut(Entries::iterator entry);
    // Moves the info's entry when its sort key changed, and then emits ItemMoved.
    void ReKey(CInfo* info);
    void UpdateSeveralDays(CInfo* info);
    CInfo* Merge(CInfo* held, std::unique_ptr<CInfo> fresh);

    Entries m_entries;
    // Finds an info's entry even after the info's sort key changed.
    QHash<CInfo*, Entries::iterator> m_places;
    QMultiHash<CGuid, CInfo*> m_byGlobalID;
    QList<CInfo*> m_severalDayInfos;
    QList<CInfoIterator*> m_iterators;
    CMoreInfoProvider* const m_provider;
    bool m_isMergeMode = false;
    // The infos that were inserted again during a reload.
    std::optional<QSet<CInfo*>> m_reread;
};

} // namespace Zadeve
