#include "planner/Hand.h"

#include "planner/Screen.h"

#include <QGuiApplication>
#include <QQuickWindow>
#include <QStyleHints>
#include <QTest>

#include <limits>

void Hand::AddRows()
{
    QTest::addColumn<bool>("isFinger");
    QTest::newRow("mouse") << false;
    QTest::newRow("finger") << true;
}

void Hand::Press(const QPoint& place, int finger)
{
    if (m_isFinger)
        Touch(finger, Qt::TouchPointPressed, place);
    else
        QTest::mousePress(m_screen.Window(), Qt::LeftButton, {}, place);
}

void Hand::MoveTo(const QPoint& place, int finger)
{
    if (m_isFinger)
        Touch(finger, Qt::TouchPointMoved, place);
    else
        QTest::mouseMove(m_screen.Window(), place);
}

void Hand::Release(const QPoint& place, int finger)
{
    if (m_isFinger)
        Touch(finger, Qt::TouchPointReleased, place);
    else
        QTest::mouseRelease(m_screen.Window(), Qt::LeftButton, {}, place);
}

void Hand::Touch(int finger, Qt::TouchPointState state, const QPoint& place)
{
    static QTouchDevice* const device = QTest::createTouchDevice();
    m_fingers[finger] = place;
    // An event tells of all fingers that are down.
    QList<QTouchEvent::TouchPoint> points;
    for (auto down = m_fingers.cbegin(); down != m_fingers.cend(); ++down) {
        QTouchEvent::TouchPoint point(down.key());
        point.setScreenPos(m_screen.Window()->mapToGlobal(down.value()));
        point.setState(down.key() == finger ? state : Qt::TouchPointStationary);
        points.append(point);
    }
    if (state == Qt::TouchPointReleased)
        m_fingers.remove(finger);
    qt_handleTouchEvent(m_screen.Window(), device, points);
    QCoreApplication::processEvents();
}

void Hand::PressTwice(const QPoint& place, int finger)
{
    QStyleHints* const hints = QGuiApplication::styleHints();
    const int interval = hints->mouseDoubleClickInterval();
    hints->setMouseDoubleClickInterval(std::numeric_limits<int>::max());
    for (int half = 0; half < 2; ++half) {
        Press(place, finger);
        Release(place, finger);
        m_screen.Settle();
    }
    hints->setMouseDoubleClickInterval(interval);
}
