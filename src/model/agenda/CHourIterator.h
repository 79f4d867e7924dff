#pragma once

#include "model/agenda/CHours.h"

#include <QPointer>

namespace Zadeve {

// Walks the hours of one list once. Belongs to its maker. GUI thread.
class CHourIterator : public QObject
{
    Q_OBJECT
public:
    explicit CHourIterator(CHours* hours, QObject* parent = nullptr) : QObject(parent), m_hours(hours) {}

    // Null from the end on.
    Q_INVOKABLE Zadeve::CHour* GetNext();

private:
    const QPointer<CHours> m_hours;
    int m_position = 0;
};

} // namespace Zadeve
