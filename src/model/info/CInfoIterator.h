#pragma once

#include "model/info/CInfos.h"

#include <QPointer>

namespace Zadeve {

// A cursor over a collection of infos. At either end it parks on the last entry it was
// on: the next step back returns that one. Before the first jump, and after the
// collection ended, every step is null. Belongs to whoever asked for it, QML included.
// GUI thread.
class CInfoIterator : public QObject
{
    Q_OBJECT
public:
    explicit CInfoIterator(CInfos* infos, QObject* parent = nullptr);
    ~CInfoIterator() override;

    // To the first info that starts at the time or later, or later than it.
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
    // The collection takes the entry out, or is emptied.
    void EntryGoes(CInfos::Entries::const_iterator entry);
    void CollectionCleared() { m_hasPosition = false; }

    QPointer<CInfos> m_infos;
    // An entry, or the end.
    CInfos::Entries::const_iterator m_position;
    bool m_hasPosition = false;
    // Between two entries: before the one at the position, or behind it.
    bool m_isBeforeFirst = false;
    bool m_isAfterLast = false;
};

} // namespace Zadeve
