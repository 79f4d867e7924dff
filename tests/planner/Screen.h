#pragma once

#include <QStringList>
#include <QVariant>

#include <functional>

class QQuickItem;
class QQuickWindow;

// The planner's window as a person uses it, and as a script does. What goes wrong is a
// warning.
class Screen
{
public:
    virtual ~Screen() = default;

    // Null while the planner doesn't run.
    virtual QQuickWindow* Window() const = 0;

    // In the scope of MainWindow.qml.
    QVariant Run(const QString& script);
    // Gives scripts a name for an object.
    void Name(const char* name, QObject* object);
    // Until short timers have fired and everything is laid out and painted, however busy
    // the machine is. Transitions go on.
    void Settle();
    // Events go on meanwhile. False when it takes so long that it never will.
    static bool WaitFor(const std::function<bool()>& isReached);

    // What the uppermost dialog says, or the window without one, also where one has to
    // scroll. Images count by their tool tips.
    QStringList Texts();
    // One of them holds this text.
    bool Shows(const QString& text);
    // The first that is this text, else the first that holds it; null when there is none.
    QQuickItem* Find(const QString& text, int skipped = 0);

    // Waits for the text and scrolls to it.
    void Click(const QString& text, int skipped = 0);
    void Click(QQuickItem* item);
    void Press(Qt::Key key, Qt::KeyboardModifiers modifiers = {});
    void Type(const QString& text);

private:
    QList<QQuickItem*> ItemsInFront();
};
