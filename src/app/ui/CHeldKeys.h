#pragma once

#include <QObject>

class QKeyEvent;

// Lets a key that is held down press only once, in all windows of the program. Otherwise it would answer the question
// that it has brought up, or send a wrong password again and again. Keys that type, leaf or move are repeated.
class CHeldKeys : public QObject
{
public:
    // Needs the application object, on the GUI thread.
    CHeldKeys();

    bool eventFilter(QObject* watched, QEvent* event) override;

private:
    bool IsRepeated(const QKeyEvent& event) const;

    // The key that was let go last, by its place on the keyboard, and when that was.
    quint32 m_releasedKey = 0;
    ulong m_releaseTime = 0;
};
