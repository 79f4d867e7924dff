#pragma once

#include "model/base/TableRows.h"

#include <QObject>

namespace Zadeve {

// One kind of attendance from the school's list, such as present or too late. Owned by CAbsentTypes.
class CAbsentType : public QObject, public CAbsentTypeRow
{
    Q_OBJECT
    Q_PROPERTY(State state READ GetState CONSTANT)
public:
    enum class State { None = 0, Present = 1, TooLate = 2, Absent = 3, NotExpected = 4 };
    Q_ENUM(State)

    explicit CAbsentType(QObject* parent = nullptr) : QObject(parent) {}

    State GetState() const { return static_cast<State>(state); }
};

} // namespace Zadeve
