#pragma once

#include <QObject>

class CAppData;
class QQuickWindow;

// Keeps the program's widget dialogs in the style and the language of its screens. It must end before
// the hub and the window. GUI thread.
class CProgramLook : public QObject
{
    Q_OBJECT
public:
    CProgramLook(CAppData& hub, QQuickWindow& window);

private Q_SLOTS:
    void Update();

private:
    CAppData& m_hub;
    QQuickWindow& m_window;
};
