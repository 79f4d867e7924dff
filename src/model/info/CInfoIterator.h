#pragma once

#include "model/info/CInfos.h"

#include <QPointer>

namespace Zadeve {

// A cursor over a collection of infos. When it steps past either end it returns null, and the next step in the other
// direction returns the entry at that end. Every step returns null before the first jump and after the collection was
// cleared or destroyed. Whoever asked for the cursor owns it, which may be QML. Used on the GUI thread.
class CInfoIterator : public QObject
{
    Q_OBJECT
public:
    explicit CInfoIterator(CInfos* infos, QObject* parent = nullptr);
    ~CInfoIterator() override;

    // The lower bound is the first info that starts at the time or later; the upper bound is the first that starts
    // later.
    Q_INVOKABLE void JumpToLowerBound(const QDateTime& key);
    Q_INVOKABLE void JumpToUpperBound(const QDateTime& key);

    Q_INVOKABLE virtual Zadeve::CInfo* GetCurrent();
    Q_INVOKABLE virtual Zadeve::CInfo* GetNext();
    Q_INVOKABLE virtual Zadeve::CInfo* GetPrevious();

protected:
    bool IsAfterLast() const { return m_isAfterLast; }

private:
    friend class CInfos;

    void Jump(CInfos::Entries::const_iterator position);
    void ParkOnLast();
    bool HasPosition() const { return m_infos && m_hasPosition; }
    // The collection calls these before it removes an entry or all entries.
    void EntryGoes(CInfos::Entries::const_iterator entry);
    void CollectionCleared() { m_hasPosition = false; }

    QPointer<CInfos> m_infos;
    // Points to an entry or to the end of the entries.
    CInfos::Entries::const_iterator m_position;
    bool m_hasPosition = false;
    // These are set while the cursor stands between two entries: just before m_position, or just behind it.
    bool m_isBeforeFirst = false;
    bool m_isAfterLast = false;
};

} // namespace Zadeve
