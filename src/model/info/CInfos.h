#pragma once

#include "model/base/CValidItemDate.h"
#include "model/base/EntityItems.h"

#include <QHash>
#include <QObject>

#include <map>
#include <memory>

namespace Zadeve {

class CInfo;
class CInfoIterator;
class CMoreInfoProvider;

// The place of an info in a collection, by value: by start, then in the order of the
// category lists. An info without category comes first.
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

// The infos of one agenda. Owns them: they go when the event loop runs after Clear, or
// with the collection. Iterators keep their place when infos come, move or go. GUI
// thread.
class CInfos : public QObject
{
    Q_OBJECT
public:
    // Of infos that order alike, the one that came last is first.
    using Entries = std::multimap<CInfoOrder, CInfo*>;

    // The provider may be null. Not owned.
    explicit CInfos(CMoreInfoProvider* provider = nullptr, QObject* parent = nullptr);
    ~CInfos() override;

    const Entries& GetEntries() const { return m_entries; }
    int GetCount() const { return static_cast<int>(m_entries.size()); }
    // Those that end on another day than they start, in the order they came.
    const QList<CInfo*>& GetSeveralDayInfos() const { return m_severalDayInfos; }
    // The first that starts at the time or later.
    Entries::const_iterator LowerBound(const COleDateTime& start) const;
    // The first that starts later.
    Entries::const_iterator UpperBound(const COleDateTime& start) const;

    // While on, an info that is there already takes over what was read anew, unless the
    // user changed it.
    void SetMergeMode(bool isOn) { m_isMergeMode = isOn; }
    bool IsMergeMode() const { return m_isMergeMode; }

    // Gives back the info that the collection holds: the new one, or when merging the
    // one that was there.
    CInfo* Insert(std::unique_ptr<CInfo> info);
    void Clear();
    // Infos that several queries found are kept once.
    void RemoveDuplicates();
    // Whether an activity takes the place of the info's lesson.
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

    // An entry for an info that has none.
    void Place(CInfo* info);
    // Takes the entry away, not the info.
    void TakeOut(Entries::iterator entry);
    // After a change of what the order depends on; tells when the info moved.
    void ReKey(CInfo* info);
    void UpdateSeveralDays(CInfo* info);
    CInfo* Merge(CInfo* held, std::unique_ptr<CInfo> fresh);

    Entries m_entries;
    // Where each info is, whatever its key became since.
    QHash<CInfo*, Entries::iterator> m_places;
    QMultiHash<CGuid, CInfo*> m_byGlobalID;
    QList<CInfo*> m_severalDayInfos;
    QList<CInfoIterator*> m_iterators;
    CMoreInfoProvider* const m_provider;
    bool m_isMergeMode = false;
};

} // namespace Zadeve
