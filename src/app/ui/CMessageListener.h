#pragma once

#include <QObject>

#include <functional>

// Passes the user's answer to a message on to C++ code, and then deletes itself. The screens call it.
class CMessageListener : public QObject
{
    Q_OBJECT
public:
    CMessageListener(std::function<void(int)> answered, QObject* parent)
        : QObject(parent), m_answered(std::move(answered))
    {
    }

    // The button is one of CMessageBox.
    Q_INVOKABLE void buttonClicked(int button)
    {
        deleteLater();
        if (m_answered)
            m_answered(button);
    }

private:
    const std::function<void(int)> m_answered;
};
