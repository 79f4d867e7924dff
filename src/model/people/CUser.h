#pragma once

#include "model/base/CUserNoQObject.h"

#include <QObject>

namespace Zadeve {

// A user identity that screens bind to. Belongs to the object that shows it, which is its parent. Used on the GUI
// thread.
class CUser : public QObject, public CUserNoQObject
{
    Q_OBJECT
    Q_PROPERTY(bool isTeacher READ IsTeacher NOTIFY TypeChanged)
    Q_PROPERTY(bool isStudent READ IsStudent NOTIFY TypeChanged)
    Q_PROPERTY(bool isCourse READ IsCourse NOTIFY TypeChanged)
    Q_PROPERTY(bool isUser READ IsUser NOTIFY TypeChanged)
    Q_PROPERTY(bool isNull READ IsNull NOTIFY TypeChanged)
    Q_PROPERTY(int id READ GetID NOTIFY TypeChanged)
    Q_PROPERTY(Zadeve::CTeacher* teacher READ GetTeacher NOTIFY TypeChanged)
public:
    explicit CUser(QObject* parent = nullptr) : QObject(parent) {}

    int GetID() const { return id; }
    const CUserNoQObject& GetIdentity() const { return *this; }
    // Emits TypeChanged even when the identity stays the same.
    void SetIdentity(const CUserNoQObject& identity);

Q_SIGNALS:
    void TypeChanged();
};

} // namespace Zadeve
