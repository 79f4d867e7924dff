#pragma once

#include "sync/MessageButton.h"

#include <QObject>

// Gives the screens the buttons of a message by name; native code has them as
// MessageButton.
class CMessageBox : public QObject
{
    Q_OBJECT
public:
    enum ButtonType {
        Ok = MessageButton::Ok,
        Yes = MessageButton::Yes,
        No = MessageButton::No,
        Cancel = MessageButton::Cancel
    };
    Q_ENUM(ButtonType)

    using QObject::QObject;
};
