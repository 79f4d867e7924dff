#pragma once

#include "sync/MessageButton.h"

#include <QObject>

// Gives the screens the values of MessageButton by name.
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
