#pragma once

#include "model/agenda/CHours.h"

#include <QPointer>

namespace Zadeve {

// Walks once through the hours of one list. Whoever creates it owns it. Used on the GUI thread.
class CHourIterator : public QObject
{
    Q_OBJECT
public:
    explicit CHourIterator(CHours* hours, QObject* parent = nullptr) : QObject(parent), m_hours(hours) {}

    // Returns null once all hours were returned, or when the list is gone.
    Q_INVOKABLE Zadeve::CHour* GetNext();

private:
    const QPointer<CHours> m_hours;
    int m_position = 0;
};

} // namespace Zadeve
