#include "planner/Hand.h"

#include "planner/Screen.h"

#include <QGuiApplication>
#include <QQuickWindow>
#include <QStyleHints>
#include <QTest>

#include <limits>

namespace {

QTest::QTouchEventSequence Touch(Screen& screen)
{
    static QTouchDevice* const device = QTest::createTouchDevice();
    return QTest::touchEvent(screen.Window(), device);
}

} // namespace

void Hand::AddRows()
{
    QTest::addColumn<bool>("isFinger");
    QTest::newRow("mouse") << false;
    QTest::newRow("finger") << true;
}

void Hand::Press(const QPoint& place)
{
    if (m_isFinger)
        Touch(m_screen).press(0, place, m_screen.Window());
    else
        QTest::mousePress(m_screen.Window(), Qt::LeftButton, {}, place);
}

void Hand::MoveTo(const QPoint& place)
{
    if (m_isFinger)
        Touch(m_screen).move(0, place, m_screen.Window());
    else
        QTest::mouseMove(m_screen.Window(), place);
}

void Hand::Release(const QPoint& place)
{
    if (m_isFinger)
        Touch(m_screen).release(0, place, m_screen.Window());
    else
        QTest::mouseRelease(m_screen.Window(), Qt::LeftButton, {}, place);
}

void Hand::PressTwice(const QPoint& place)
{
    QStyleHints* const hints = QGuiApplication::styleHints();
    const int interval = hints->mouseDoubleClickInterval();
    hints->setMouseDoubleClickInterval(std::numeric_limits<int>::max());
    for (int half = 0; half < 2; ++half) {
        Press(place);
        Release(place);
        m_screen.Settle();
    }
    hints->setMouseDoubleClickInterval(interval);
}
