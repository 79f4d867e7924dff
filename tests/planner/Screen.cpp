#include "planner/Screen.h"

#include <QKeyEvent>
#include <QQmlContext>
#include <QQmlEngine>
#include <QQmlExpression>
#include <QQuickItem>
#include <QQuickWindow>
#include <QSignalSpy>
#include <QTest>

namespace {

constexpr int Patience = 90000;

QString TextOf(const QQuickItem& item)
{
    if (item.inherits("QQuickText") || item.inherits("QQuickTextEdit") || item.inherits("QQuickTextInput"))
        return item.property("text").toString();
    return item.property("toolTip").toString();
}

void Collect(QQuickItem* item, QList<QQuickItem*>& found)
{
    // A dialog that is fading out is still visible but no longer enabled; its texts don't count.
    if (!item->isVisible() || (!item->isEnabled() && item->property("inUse").isValid()))
        return;
    if (item->property("inUse").toBool())
        found.clear();
    if (!TextOf(*item).isEmpty())
        found.append(item);
    const QList<QQuickItem*> children = item->childItems();
    for (QQuickItem* child : children)
        Collect(child, found);
}

void ScrollTo(QQuickItem* item)
{
    for (QQuickItem* view = item->parentItem(); view; view = view->parentItem()) {
        if (!view->inherits("QQuickFlickable"))
            continue;
        const qreal middle = item->mapToItem(view, {0, item->height() / 2}).y();
        if (middle < 0 || middle >= view->height())
            view->setProperty("contentY", view->property("contentY").toReal() + middle - view->height() / 2);
    }
}

} // namespace

QVariant Screen::Run(const QString& script)
{
    QQmlExpression expression(QQmlEngine::contextForObject(Window()), Window(), script);
    const QVariant result = expression.evaluate();
    if (expression.hasError())
        qWarning("%s: %s", qPrintable(script), qPrintable(expression.error().toString()));
    return result;
}

void Screen::Name(const char* name, QObject* object)
{
    // The name goes on the global object, because a new context property would make all bindings evaluate again.
    QQmlEngine* const engine = qmlEngine(Window());
    QQmlEngine::setObjectOwnership(object, QQmlEngine::CppOwnership);
    engine->globalObject().setProperty(name, engine->newQObject(object));
}

void Screen::Settle()
{
    for (int frame = 0; frame < 2 && Window()->isExposed(); ++frame) {
        QTest::qWait(5);
        const QSignalSpy painted(Window(), &QQuickWindow::frameSwapped);
        Window()->update();
        WaitFor([&] { return !painted.isEmpty() || !Window()->isExposed(); });
    }
}

bool Screen::WaitFor(const std::function<bool()>& isReached)
{
    return QTest::qWaitFor(isReached, Patience);
}

QList<QQuickItem*> Screen::ItemsInFront()
{
    QList<QQuickItem*> items;
    Collect(Window()->contentItem(), items);
    return items;
}

QStringList Screen::Texts()
{
    QStringList texts;
    for (const QQuickItem* item : ItemsInFront())
        texts.append(TextOf(*item));
    return texts;
}

bool Screen::Shows(const QString& text)
{
    return Find(text) != nullptr;
}

QQuickItem* Screen::Find(const QString& text, int skipped)
{
    QList<QQuickItem*> equal;
    QList<QQuickItem*> holding;
    for (QQuickItem* item : ItemsInFront()) {
        if (TextOf(*item).contains(text))
            (TextOf(*item) == text ? equal : holding).append(item);
    }
    return (equal + holding).value(skipped);
}

void Screen::Click(const QString& text, int skipped)
{
    // Together the attempts last longer than any transition.
    constexpr int attempts = 40;
    for (int attempt = 0; attempt < attempts; ++attempt) {
        Settle();
        if (QQuickItem* item = Find(text, skipped))
            return Click(item);
    }
    qWarning("Nothing says \"%s\"", qPrintable(text));
}

void Screen::Click(QQuickItem* item)
{
    if (!item) {
        qWarning("Nothing to click");
        return;
    }
    ScrollTo(item);
    const QPointF middle(item->width() / 2, item->height() / 2);
    QTest::mouseClick(Window(), Qt::LeftButton, {}, item->mapToScene(middle).toPoint());
    Settle();
}

void Screen::Press(Qt::Key key, Qt::KeyboardModifiers modifiers)
{
    QTest::keyClick(Window(), key, modifiers);
}

void Screen::Repeat(Qt::Key key, bool isMarked)
{
    constexpr quint32 placeOnKeyboard = 65;
    for (const QEvent::Type type : {QEvent::KeyRelease, QEvent::KeyPress}) {
        QKeyEvent event(type, key, Qt::NoModifier, placeOnKeyboard, 0, 0, key == Qt::Key_Space ? " " : "\r", isMarked);
        QCoreApplication::sendEvent(Window(), &event);
    }
}

void Screen::Type(const QString& text)
{
    // Qt names the key of a letter by the capital. A control reacts to the key as well as to its text, as a button does
    // to a blank.
    for (const QChar letter : text) {
        const auto key = static_cast<Qt::Key>(letter.toUpper().unicode());
        QTest::sendKeyEvent(QTest::Click, Window(), key, QString(letter),
            letter.isUpper() ? Qt::ShiftModifier : Qt::NoModifier);
    }
}
